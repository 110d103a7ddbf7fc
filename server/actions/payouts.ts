import type { EncashDetails, EncashReportEntry, EncashReportRequest, EncashRequest } from '../../src/records/wallet.ts';
import { seal } from '../cipher.ts';
import { convert, money } from '../market/money.ts';
import { payoutMinimum } from '../market/wallet/payouts.ts';
import { refusingAs, sentText } from '../refusal.ts';
import { html, writtenTime } from '../texts.ts';
import { done, type Actions } from './action.ts';
import { cancelButton, report, within } from './wallet-reports.ts';

/** Money that customers want paid out. */
export const payouts: Actions = {
  'GET EWallet/EwalletFetchDetailsToEncash': (_request, { market, member: { currency, id } }) => ({
    r: seal<EncashDetails>({
      lblactbal: money(market.wallets.free(id), currency).replace('\u00a0', ' '),
      MinimumAddMoneyAmount: convert(payoutMinimum, currency),
      MiniEncashAmtWithCurrencySymbol: money(payoutMinimum, currency),
    }),
  }),

  'POST EWallet/EwalletAmountRequestTransaction': ({ s }: { s: EncashRequest }, { market, member }) => {
    market.payouts.ask(member, sentText(s.txtuname), sentText(s.txtha));
    return done;
  },

  'POST EWallet/EwalletEncashmentReportModel': ({ s }: { s: EncashReportRequest }, context) => {
    const { language, market, member } = context;
    const payouts = within(market.payouts.of(member.id), s);
    const row = ({ amount, at, decided, id, remark, status }: (typeof payouts)[number]): EncashReportEntry => ({
      ID: id,
      RequestedDateTime: writtenTime(at, language),
      RequestedAmount: money(amount, member.currency),
      ConfirmedAmount: status === 'Confirm' ? money(amount, member.currency) : '',
      ConfirmeRejectedDate: decided ? writtenTime(decided, language) : '',
      Status: status,
      Action: cancelButton(status === 'Pending', language),
      Remark: html(remark),
    });
    return report(context, payouts, s, (page) => ({ dataTable: page.map(row) }));
  },

  'POST EWallet/EwalletEncashRequestCancle': ({ s }: { s: string }, { market, member }) => {
    const outcomes = { done: 1, 'confirmed before': -1, 'cancelled before': -2 };
    return { Status: refusingAs(-3, () => outcomes[market.payouts.cancel(member, s)]) };
  },
};
