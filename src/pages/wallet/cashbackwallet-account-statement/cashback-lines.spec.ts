/*
 * Checks which status label and detail `cashbackTexts` returns for an entry in each state. A row
 * holds a partial entry and the expected pair. The rows with several flags fix the order of the
 * decisions: a debit shows neither text, and use wins over expiry.
 */
import type { CashbackEntry } from '../../../records/wallet.ts';
import { cashbackTexts } from './cashback-lines.ts';

/**
 * Has a time so that the rows can prove that the date alone, '2027-08-09', is shown.
 */
const expiring = { ExpiryDateUtc: '2027-08-09 18:22' };
const usedForOrder = { UsedInCustomOrderNumber: '#40021' };

it.each<[string, Partial<CashbackEntry>, unknown[]]>([
  ['open', expiring, [undefined, '2027-08-09']],
  ['open for ever', {}, [undefined, '']],
  ['expired', { ...expiring, IsExpired: true }, ['creditnote.label.expired', undefined]],
  ['used', { ...usedForOrder, IsUsed: true }, ['Admin.GiftCards.History.CreatedOn.Earned', '#40021']],
  [
    'used before it expired',
    { ...usedForOrder, IsUsed: true, IsExpired: true },
    ['Admin.GiftCards.History.CreatedOn.Earned', '#40021'],
  ],
  ['spent', { ...expiring, IsDebit: true, IsUsed: true, IsExpired: true }, [undefined, undefined]],
])('cashback that is %s', (_state, entry, shown) => {
  const { detail, statusLabel } = cashbackTexts(entry as CashbackEntry);
  expect([statusLabel, detail]).toEqual(shown);
});
