/*
 * These requests cover the customer's wallet: its password, statements, transfers, withdrawals and
 * deposits. Most go through `postForCustomer`, which puts the encrypted input next to the plain
 * customer id, and some also name the language. Queries that load a form use `get` with plain ids.
 * Replies with lists get empty lists as defaults, so that pages can loop over them.
 */
import { Service } from '@angular/core';
import type { ActionName } from '../../common/app-constant.ts';
import type { ApiReply, Encrypted, ReplyWith, TextReply } from '../../records/envelope.ts';
import type {
  AddEWalletMoneyModel,
  AddMoneyReport,
  AddMoneyReportRequest,
  CashbackEntry,
  EncashDetails,
  EncashReportRequest,
  EncashRequest,
  EncashRequestReport,
  FundTransferModel,
  NewWalletPassword,
  WalletLogin,
  WalletMember,
  WalletPasswordChange,
  WalletStatement,
  WalletStatementRequest,
} from '../../records/wallet.ts';
import { ApiService } from './api-service.ts';

/** A reply with one page of a list. `c` is the number of entries in the whole list. */
export type WalletReport<T> = ReplyWith<T> & { c?: number };

@Service()
export class EWalletService extends ApiService {
  /**
   * `postForCustomer` and `customerAndLanguageIds` both take the customer id from here.
   */
  override getCustomerId(): number {
    return this.values.customerId;
  }

  // ---- password

  setMemberEWalletPassword(password: NewWalletPassword) {
    return this.postForCustomer('EwalletSetPassword', this.encryptJson(password));
  }

  /**
   * Uses the same action as `getEWalletPassword`, but the caller supplies all the fields.
   */
  eWalletLogin(login: WalletLogin) {
    return this.postForCustomer('EwalletPasswordStatus', this.encryptJson(login));
  }

  /** Checks the wallet's password. If `password` is empty, the reply says whether the wallet has a password. */
  getEWalletPassword(password: string) {
    // The same password fills both fields, so an empty one leaves both empty.
    return this.postForCustomer(
      'EwalletPasswordStatus',
      this.encryptJson({ EnterPassword: password, txtPassword: password }),
    );
  }

  eWalletChangePassword(change: WalletPasswordChange) {
    return this.postForCustomer('EWalletChangePassword', this.encryptJson(change));
  }

  // ---- statements

  eWalleAccountStatementReport(filter: WalletStatementRequest) {
    // Only the list gets a default. The count `c` can still be undefined, so callers have to allow
    // for that.
    return this.postForCustomer<WalletReport<WalletStatement>>(
      'FetchAccountStatement',
      this.encryptJson(filter),
    ).fillMissing({
      r: { DataList: [] },
    });
  }

  /**
   * Differs from the main statement in its action and in the type of its entries.
   */
  getcashbackWalletAccountStatement(filter: WalletStatementRequest) {
    return this.postForCustomer<WalletReport<WalletStatement<CashbackEntry>>>(
      'FetchCashbackWalletAccountStatement',
      this.encryptJson(filter),
    ).fillMissing({
      r: { DataList: [] },
    });
  }

  // ---- transfer to another member

  getEWalletFundTransfer() {
    // The reply has the type that `eWalletTransferAmountRequest` takes, so a page can complete
    // this model and send it back.
    return this.get<ReplyWith<FundTransferModel>>('EWallet', 'GetFundTransfer');
  }

  getAutoSearchDownlineMem(term: string) {
    return this.get<ReplyWith<WalletMember[]>>('Common', 'SearchDownlineMemAutoComplete', { term }).fillMissing({
      r: [],
    });
  }

  /**
   * This doesn't use `postForCustomer`, so no `cid` goes with the transfer.
   */
  eWalletTransferAmountRequest(transfer: FundTransferModel) {
    return this.post<TextReply>('EWallet', 'FundTransfer', { s: this.encryptJson(transfer) });
  }

  // ---- withdrawals

  getEWalletEncashTransaction() {
    return this.get<ReplyWith<EncashDetails>>('EWallet', 'EwalletFetchDetailsToEncash', this.customerAndLanguageIds);
  }

  eWalletEncashAmountRequest(request: EncashRequest) {
    return this.postForCustomer('EwalletAmountRequestTransaction', this.encryptJson(request), this.languageField);
  }

  eWalleViewRequestReport(filter: EncashReportRequest) {
    // The filter is encrypted, including its paging fields if it has any, so the server has to
    // decrypt it before it can choose the entries.
    const encryptedFilter = this.encryptJson(filter);
    return this.postForCustomer<WalletReport<EncashRequestReport>>(
      'EwalletEncashmentReportModel',
      encryptedFilter,
      this.languageField,
    ).fillMissing({
      r: { dataTable: [] },
    });
  }

  cancelEncashRequest(requestId: number) {
    // A single id is encrypted as text, not as JSON. Unlike `rejectAddMoneyRequest`, this sends no
    // language.
    return this.postForCustomer('EwalletEncashRequestCancle', this.encryptText(requestId));
  }

  // ---- adding money

  getMemberEWalletAddMoney() {
    // The defaults cover the two lists to choose from. Other fields of the model can still be
    // missing.
    return this.get<ReplyWith<AddEWalletMoneyModel>>(
      'EWallet',
      'MemberAddMoney',
      this.customerAndLanguageIds,
    ).fillMissing({
      r: { PaymodeList: [], bankInfoList: [] },
    });
  }

  eWalletAddMoneyRequest(request: AddEWalletMoneyModel) {
    return this.postForCustomer('EWalletMemberAddMoney', this.encryptJson(request), this.languageField);
  }

  eWalletAddMoneyReport(filter: AddMoneyReportRequest) {
    // The filter is the body itself, not wrapped in `s`, and no customer id is added here.
    return this.post<WalletReport<AddMoneyReport>>('EWallet', 'EwalletAddMoneyReport', filter).fillMissing({
      r: { dataTable: [], PaymodeList: [] },
    });
  }

  rejectAddMoneyRequest(requestId: number) {
    return this.postForCustomer('CancelAddMoneyRequest', this.encryptText(requestId), this.languageField);
  }

  // ---- shared by several requests

  private postForCustomer<Reply = ApiReply>(action: ActionName, encryptedBody: Encrypted<unknown>, language = {}) {
    // `language` is an empty object by default, so `l` is only sent if the caller passes
    // `languageField`. It is spread last, so a key `s` or `cid` in it would replace the one
    // before. The body has to be encrypted already.
    return this.post<Reply>('EWallet', action, { s: encryptedBody, cid: this.getCustomerId(), ...language });
  }

  /**
   * As a getter, this reads the language again for every request, so a change of language takes
   * effect at once.
   */
  private get languageField() {
    return { l: this.encryptText(this.languageId) };
  }

  /**
   * For `get` queries only: here the language is plain and called `languageId`, whereas posts send
   * it encrypted as `l`.
   */
  private get customerAndLanguageIds() {
    return { cid: this.getCustomerId(), languageId: this.languageId };
  }
}
