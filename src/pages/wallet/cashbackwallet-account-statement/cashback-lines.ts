import type { CashbackEntry } from '../../../records/wallet.ts';

/** Returns the text before the first space, such as the date before the time. */
const splitDate = (text: string | undefined) => text?.split(' ')[0] ?? '';

interface CashbackTexts {
  /** The label key of the status. */
  state?: string;
  isBad?: true;
  /** The label key of the text before `detail`. */
  about?: string;
  detail?: string;
}

/** The texts that are shown with a cashback entry. Used cashback is never shown as expired. */
export function cashbackLines(entry: CashbackEntry): CashbackTexts {
  if (entry.IsDebit) return {};
  if (entry.IsUsed) {
    const detail = splitDate(entry.UsedInCustomOrderNumber);
    return { state: 'Admin.GiftCards.History.CreatedOn.Earned', about: 'Admin.Ewallet.UsedAgainst', detail };
  }
  if (entry.IsExpired) return { state: 'creditnote.label.expired', isBad: true };
  return { about: 'servicebookingdashboard.lable.name.expiredon', detail: splitDate(entry.ExpiryDateUtc) };
}
