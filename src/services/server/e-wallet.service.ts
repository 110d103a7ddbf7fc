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

/** A page of a list, with the number of all entries. */
export type Counted<T> = ReplyWith<T> & { c?: number };

/** Requests for the customer's wallet. */
@Service()
export class EWalletService extends ApiService {
  override getCustomerId(): number {
    return this.values.customerId;
  }

  // ---- password

  setMemberEWalletPassword(password: NewWalletPassword) {
    return this.ask('EwalletSetPassword', this.json(password));
  }

  eWalletLogin(login: WalletLogin) {
    return this.ask('EwalletPasswordStatus', this.json(login));
  }

  /** With an empty password the reply tells whether the wallet has one. */
  getEWalletPassword(password: string) {
    return this.ask('EwalletPasswordStatus', this.json({ EnterPassword: password, txtPassword: password }));
  }

  eWalletChangePassword(change: WalletPasswordChange) {
    return this.ask('EWalletChangePassword', this.json(change));
  }

  // ---- statements

  eWalleAccountStatementReport(filter: WalletStatementRequest) {
    return this.ask<Counted<WalletStatement>>('FetchAccountStatement', this.json(filter)).fillMissing({
      r: { DataList: [] },
    });
  }

  getcashbackWalletAccountStatement(filter: WalletStatementRequest) {
    return this.ask<Counted<WalletStatement<CashbackEntry>>>(
      'FetchCashbackWalletAccountStatement',
      this.json(filter),
    ).fillMissing({
      r: { DataList: [] },
    });
  }

  // ---- transfer to another member

  getEWalletFundTransfer() {
    return this.get<ReplyWith<FundTransferModel>>('EWallet', 'GetFundTransfer');
  }

  getAutoSearchDownlineMem(term: string) {
    return this.get<ReplyWith<WalletMember[]>>('Common', 'SearchDownlineMemAutoComplete', { term }).fillMissing({
      r: [],
    });
  }

  eWalletTransferAmountRequest(transfer: FundTransferModel) {
    return this.post<TextReply>('EWallet', 'FundTransfer', { s: this.json(transfer) });
  }

  // ---- withdrawals

  getEWalletEncashTransaction() {
    return this.get<ReplyWith<EncashDetails>>('EWallet', 'EwalletFetchDetailsToEncash', this.asker);
  }

  eWalletEncashAmountRequest(request: EncashRequest) {
    return this.ask('EwalletAmountRequestTransaction', this.json(request), this.language);
  }

  eWalleViewRequestReport(filter: EncashReportRequest) {
    const s = this.json(filter);
    return this.ask<Counted<EncashRequestReport>>('EwalletEncashmentReportModel', s, this.language).fillMissing({
      r: { dataTable: [] },
    });
  }

  cancelEncashRequest(requestId: number) {
    return this.ask('EwalletEncashRequestCancle', this.text(requestId));
  }

  // ---- adding money

  getMemberEWalletAddMoney() {
    return this.get<ReplyWith<AddEWalletMoneyModel>>('EWallet', 'MemberAddMoney', this.asker).fillMissing({
      r: { PaymodeList: [], bankInfoList: [] },
    });
  }

  eWalletAddMoneyRequest(request: AddEWalletMoneyModel) {
    return this.ask('EWalletMemberAddMoney', this.json(request), this.language);
  }

  eWalletAddMoneyReport(filter: AddMoneyReportRequest) {
    return this.post<Counted<AddMoneyReport>>('EWallet', 'EwalletAddMoneyReport', filter).fillMissing({
      r: { dataTable: [], PaymodeList: [] },
    });
  }

  rejectAddMoneyRequest(requestId: number) {
    return this.ask('CancelAddMoneyRequest', this.text(requestId), this.language);
  }

  // ---- shared by several requests

  private ask<Reply = ApiReply>(action: ActionName, s: Encrypted<unknown>, language = {}) {
    return this.post<Reply>('EWallet', action, { s, cid: this.getCustomerId(), ...language });
  }

  private get language() {
    return { l: this.text(this.languageId) };
  }

  private get asker() {
    return { cid: this.getCustomerId(), languageId: this.languageId };
  }
}
