import { CalendarDay } from '../../src/common/calendar-day.ts';
import { ApiResultStatus } from '../../src/common/enums.ts';
import type { WalletBalances, PagedRequest, WalletStatementRequest } from '../../src/records/wallet.ts';
import { encryptJson } from '../cipher.ts';
import { labelText } from '../data/labels.ts';
import { formatAmount } from '../market/money.ts';
import type { LanguageId } from '../texts.ts';
import { success, type Context } from './action.ts';
import { getPage } from './paging.ts';

/**
 * One page of a wallet report. If wallets need a password and the customer has none yet, `r` is empty, and the
 * application asks the customer to set one.
 */
export function reportPage<Entry>(
  { market, member }: Context,
  entries: readonly Entry[],
  { Length, StartIndex }: PagedRequest,
  pageFields: (page: Entry[]) => object,
) {
  const { settings, walletPasswords, wallets } = market;
  const { currency, id } = member;
  if (settings.wallet.hasPasswords && !walletPasswords.isSet(id)) return { Status: ApiResultStatus.Fail, r: '' };
  const { total, available, reserved } = wallets.amountsForCustomer(member);
  const balances: WalletBalances = {
    PasswordEnabled: settings.wallet.hasPasswords,
    AccountBalance: formatAmount(total, currency),
    ActualBalance: formatAmount(available, currency),
    PendingEncash: formatAmount(reserved, currency),
  };
  const fields = pageFields(getPage(entries, StartIndex, Length));
  return { ...success, c: entries.length, r: encryptJson({ ...balances, ...fields }) };
}

/**
 * The entries from the first to the last day of a filter. If one of the days is missing, there is no limit on that
 * side.
 */
export function entriesBetween<Entry extends { createdAt: number }>(
  entries: readonly Entry[],
  { AppFilterFromDate: from, AppFilterToDate: to }: Partial<WalletStatementRequest>,
): Entry[] {
  const firstDay = CalendarDay.parseDayFirst(from ?? '')?.valueOf() ?? -Infinity;
  const lastDay = CalendarDay.parseDayFirst(to ?? '')?.valueOf() ?? Infinity;
  return entries.filter(({ createdAt }) => {
    const day = CalendarDay.fromDate(new Date(createdAt)).valueOf();
    return day >= firstDay && day <= lastDay;
  });
}

/** The text of the button that cancels a top-up or a payout, or "-" if it can't be cancelled any more. */
export const cancelButtonText = (isOpen: boolean, language: LanguageId) =>
  isOpen ? labelText('admin.common.cancel', language) : '-';
