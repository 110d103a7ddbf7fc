import type { CashbackEntry } from '../../../records/wallet.ts';

/** Returns the text before the first space. This removes the time from a date, and any text after an order's number. */
const splitDate = (text: string | undefined) => text?.split(' ')[0] ?? '';

/** `statusLabel` and `detailLabel` are label keys. `detail` is shown after its label. */
interface CashbackTexts {
  statusLabel?: string;
  isExpired?: true;
  detailLabel?: string;
  detail?: string;
}

/** Returns the texts that are shown with a cashback entry. Used cashback is never shown as expired. */
export function cashbackTexts(entry: CashbackEntry): CashbackTexts {
  if (entry.IsDebit) return {};
  if (entry.IsUsed) {
    const detail = splitDate(entry.UsedInCustomOrderNumber);
    return {
      statusLabel: 'Admin.GiftCards.History.CreatedOn.Earned',
      detailLabel: 'Admin.Ewallet.UsedAgainst',
      detail,
    };
  }
  if (entry.IsExpired) return { statusLabel: 'creditnote.label.expired', isExpired: true };
  return { detailLabel: 'servicebookingdashboard.lable.name.expiredon', detail: splitDate(entry.ExpiryDateUtc) };
}
