/*
 * Serves the form, the receipts and the report for topping up the wallet. The form comes with a
 * one-time key, which returns with the submitted request and is handed to `runOnce`. A receipt is
 * uploaded in a call of its own, which answers with a picture id. The report filters the member's
 * top-ups here and leaves the password check, the balances and the paging to `reportPage`.
 */
import type { BrowserFileUpload, SelectListItem } from '../../src/records/envelope.ts';
import type { AddEWalletMoneyModel, AddMoneyReportEntry, AddMoneyReportRequest } from '../../src/records/wallet.ts';
import { encryptJson } from '../cipher.ts';
import { localTime } from '../market/clock.ts';
import { fromDollars, formatDollars, formatAmount } from '../market/money.ts';
import { decodeFile } from '../market/uploads.ts';
import { banks, payModes, topUpMinimum } from '../market/wallet/top-ups.ts';
import type { UploadedFile } from '../multipart.ts';
import { escapeHtml, translate, formatDateTime, type LanguageId } from '../texts.ts';
import { success, type Actions, type Context } from './action.ts';
import { cancelButtonText, reportPage } from './wallet-reports.ts';

/**
 * The order of the keys matters, because the report's filter picks a status by its position: 0 is
 * pending, 1 confirmed, 2 rejected. A new status belongs at the end, or the existing numbers
 * change their meaning.
 */
const statuses = { pending: 'Pending', confirmed: 'Confirmed', rejected: 'Rejected' } as const;

/**
 * `Value` is the key in `payModes`. The report compares the same key with the mode of a top-up, so
 * choices from this list work as its filter.
 */
const payModeList = (language: LanguageId): SelectListItem[] =>
  Object.entries(payModes).map(([Value, texts]) => ({ Text: translate(texts, language), Value }));

/**
 * Both uploads end here, so a multipart file and one sent from a browser get the same kind of
 * answer.
 */
const storeReceipt = (content: Buffer, { market, member }: Context) => ({
  ...success,
  r: encryptJson({ PictureId: market.topUps.addReceipt(member.id, content) }),
});

/** The actions for paying money into the wallet by bank transfer, in cash or with a cheque. */
export const topUps: Actions = {
  'GET EWallet/MemberAddMoney': (_request, { language, market, member }) => {
    // Calculated once, because all banks in the reply share this moment for both of their dates.
    const banksCreatedAt = localTime(market.clock.parseMoment('-300d 09:00'));
    // The balance is formatted text, while the minimum is a plain number in the member's currency.
    // Each call takes a new key from `walletFormKeys`, so a form that is loaded twice has two
    // keys.
    return {
      ...success,
      r: encryptJson<AddEWalletMoneyModel>({
        AccountBalance: formatAmount(market.wallets.amountsForCustomer(member).total, member.currency),
        MinimumAddMoneyAmount: fromDollars(topUpMinimum, member.currency),
        PaymodeList: payModeList(language),
        bankInfoList: banks.map(({ bank, branch, id }) => ({
          Id: id,
          BankName: bank,
          BranchName: branch,
          CreatedOnUtc: banksCreatedAt,
          LastUpdatedOnUtc: banksCreatedAt,
        })),
        BankName: '',
        BranchName: '',
        ChequeDDNo: '',
        ChequeDDDate: '',
        pictureId: 0,
        OneTimeKey: market.walletFormKeys.next(),
      }),
    };
  },

  'POST EWallet/EWalletMemberAddMoney': ({ s }: { s: AddEWalletMoneyModel }, { market, member }) => {
    // The whole form is passed because it contains the `OneTimeKey`. The top-up is requested from
    // inside `runOnce`; calling `request` directly would bypass the key.
    market.walletFormKeys.runOnce(member.id, s, () => market.topUps.request(member, s));
    return success;
  },

  'POST EWallet/AddMoneyBankTransferProof': ({ file }: { file: UploadedFile }, context) =>
    storeReceipt(file.content, context),

  'POST EWallet/AddMoneyBankTransferProofWeb': ({ s }: { s: BrowserFileUpload }, context) =>
    storeReceipt(decodeFile(s), context),

  'POST EWallet/EwalletAddMoneyReport': (request: AddMoneyReportRequest, context) => {
    const { language, market, member, site } = context;
    const { Paymode, Status } = request;
    // A number without a status, such as 3 or -1, gives undefined here, and the filter below then
    // lets all statuses through.
    const requestedStatus = Object.keys(statuses)[Status];
    // An empty `Paymode` sets no limit either. With no mode and `Status` 1, the report holds the
    // confirmed top-ups of all modes.
    const matchingTopUps = market.topUps
      .ofCustomer(member.id)
      .filter(({ mode, status }) => (!Paymode || mode === Paymode) && (!requestedStatus || status === requestedStatus));
    // The remark is translated first and escaped afterwards, so the text in its final language is
    // what gets escaped. The cancel text appears for pending top-ups; the others show "-".
    const toRow = ({
      amount,
      createdAt,
      id,
      mode,
      proof,
      remark,
      status,
    }: (typeof matchingTopUps)[number]): AddMoneyReportEntry => ({
      ID: id,
      RequestDatetime: formatDateTime(createdAt, language),
      Status: statuses[status],
      RequestAmount: formatDollars(amount, member.currency),
      Paymode: translate(payModes[mode], language),
      Action: cancelButtonText(status === 'pending', language),
      PictureThumbnailUrl: proof ? site + proof : '',
      Remarks: escapeHtml(translate(remark, language)),
    });
    // `reportPage` needs the complete filtered list, since it reports its length as `c`. It passes
    // back one page, and rows are built for that page alone.
    return reportPage(context, matchingTopUps, request, (page) => ({
      PaymodeList: payModeList(language),
      dataTable: page.map(toRow),
    }));
  },

  'POST EWallet/CancelAddMoneyRequest': ({ s }: { s: string }, { market, member }) => {
    market.topUps.cancel(member, s);
    return success;
  },
};
