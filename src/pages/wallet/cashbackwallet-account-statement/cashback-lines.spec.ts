import type { CashbackEntry } from '../../../records/wallet.ts';
import { cashbackLines } from './cashback-lines.ts';

const until = { ExpiryDateUtc: '2027-08-09 18:22' };
const order = { UsedInCustomOrderNumber: '#40021' };

it.each<[string, Partial<CashbackEntry>, unknown[]]>([
  ['open', until, [undefined, '2027-08-09']],
  ['open for ever', {}, [undefined, '']],
  ['expired', { ...until, IsExpired: true }, ['creditnote.label.expired', undefined]],
  ['used', { ...order, IsUsed: true }, ['Admin.GiftCards.History.CreatedOn.Earned', '#40021']],
  [
    'used before it expired',
    { ...order, IsUsed: true, IsExpired: true },
    ['Admin.GiftCards.History.CreatedOn.Earned', '#40021'],
  ],
  ['spent', { ...until, IsDebit: true, IsUsed: true, IsExpired: true }, [undefined, undefined]],
])('cashback that is %s', (_state, entry, shown) => {
  const { detail, state } = cashbackLines(entry as CashbackEntry);
  expect([state, detail]).toEqual(shown);
});
