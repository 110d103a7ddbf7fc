import type { CashbackEntry } from '../../../records/wallet.ts';

/** What stands before the first blank. */
const splitDate = (text: string | undefined) => text?.split(' ')[0] ?? '';

interface Lines {
  /** Labels: how a credit stands, and what the last line is about. */
  state?: string;
  isBad?: true;
  about?: string;
  detail?: string;
}

/** What a movement of cashback says beside its amount. A credit that was used does not expire any more. */
export function cashbackLines(entry: CashbackEntry): Lines {
  if (entry.IsDebit) return {};
  if (entry.IsUsed) {
    const detail = splitDate(entry.UsedInCustomOrderNumber);
    return { state: 'Admin.GiftCards.History.CreatedOn.Earned', about: 'Admin.Ewallet.UsedAgainst', detail };
  }
  if (entry.IsExpired) return { state: 'creditnote.label.expired', isBad: true };
  return { about: 'servicebookingdashboard.lable.name.expiredon', detail: splitDate(entry.ExpiryDateUtc) };
}
