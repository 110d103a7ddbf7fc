/*
 * Answers the wallet's requests about withdrawing money: the figures for the form, a new request,
 * the report of earlier ones and a cancellation. The handlers leave the decisions to
 * `market.payouts` and turn its results into the fields that the application reads. Amounts stay
 * in dollars until they are formatted in the member's currency for the reply.
 */
import type { EncashDetails, EncashReportEntry, EncashReportRequest, EncashRequest } from '../../src/records/wallet.ts';
import { encryptJson } from '../cipher.ts';
import { fromDollars, formatDollars } from '../market/money.ts';
import { payoutMinimum } from '../market/wallet/payouts.ts';
import { withRefusalStatus, textFromRequest } from '../refusal.ts';
import { escapeHtml, formatDateTime } from '../texts.ts';
import { success, type Actions } from './action.ts';
import { cancelButtonText, reportPage, entriesBetween } from './wallet-reports.ts';

/** The actions for withdrawing money from the wallet. */
export const payouts: Actions = {
  'GET EWallet/EwalletFetchDetailsToEncash': (_request, { market, member: { currency, id } }) => ({
    r: encryptJson<EncashDetails>({
      lblactbal: formatDollars(market.wallets.availableDollars(id), currency).replace('\u00a0', ' '),
      MinimumAddMoneyAmount: fromDollars(payoutMinimum, currency),
      MiniEncashAmtWithCurrencySymbol: formatDollars(payoutMinimum, currency),
    }),
  }),

  'POST EWallet/EwalletAmountRequestTransaction': ({ s }: { s: EncashRequest }, { market, member }) => {
    market.payouts.request(member, textFromRequest(s.txtuname), textFromRequest(s.txtha));
    return success;
  },

  'POST EWallet/EwalletEncashmentReportModel': ({ s }: { s: EncashReportRequest }, context) => {
    const { language, market, member } = context;
    // The date filter runs before paging, so `reportPage()` gets the full list of matches, while
    // `toRow` converts just the entries of the page handed to the callback.
    const matchingPayouts = entriesBetween(market.payouts.ofCustomer(member.id), s);
    // A payout that is still pending or was cancelled has an empty `ConfirmedAmount`, because the
    // amount is repeated there for the status 'Confirm' alone. Markup in a remark is escaped and
    // so shows up as text.
    const toRow = ({
      amount,
      createdAt,
      decidedAt,
      id,
      remark,
      status,
    }: (typeof matchingPayouts)[number]): EncashReportEntry => ({
      ID: id,
      RequestedDateTime: formatDateTime(createdAt, language),
      RequestedAmount: formatDollars(amount, member.currency),
      ConfirmedAmount: status === 'Confirm' ? formatDollars(amount, member.currency) : '',
      ConfirmeRejectedDate: decidedAt ? formatDateTime(decidedAt, language) : '',
      Status: status,
      Action: cancelButtonText(status === 'Pending', language),
      Remark: escapeHtml(remark),
    });
    return reportPage(context, matchingPayouts, s, (page) => ({ dataTable: page.map(toRow) }));
  },

  'POST EWallet/EwalletEncashRequestCancle': ({ s }: { s: string }, { market, member }) => {
    const statusByOutcome = { done: 1, 'confirmed before': -1, 'cancelled before': -2 };
    // The cancellation has to run inside the callback, where `withRefusalStatus()` can handle a
    // refusal that it throws. The status -3 differs from the three outcomes above.
    return { Status: withRefusalStatus(-3, () => statusByOutcome[market.payouts.cancel(member, s)]) };
  },
};
