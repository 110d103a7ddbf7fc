/*
 * Turns wallet operations such as passwords, statements, transfers, withdrawals and top-ups into
 * requests to the server. Methods that change something or send a filter mostly go through the
 * private `ask`, which posts to the wallet controller with the customer's id; plain look-ups use
 * `get`. The two private getters supply the language, in a different form for posts and for
 * look-ups. Nothing is kept here between calls: the customer and the language are read from the
 * inherited state when a request is built.
 */
import { Service } from '@angular/core';
import type { ApiReply, Encrypted, ReplyWith, TextReply } from '../records/envelope.ts';
import type {
  AddEWalletMoneyModel,
  AddMoneyReportRequest,
  EncashDetails,
  EncashRequest,
  FundTransferModel,
  NewWalletPassword,
  WalletMember,
  WalletPasswordChange,
  WalletRequests,
  WalletStatement,
  WalletStatementRequest,
} from '../records/wallet.ts';
import { Action, ApiService, Controller, type ActionName } from './api-service.ts';

/** A page of rows, with the number of all of them. */
type Counted<T> = ReplyWith<T> & { c?: number };

/** The customer's wallet. */
@Service()
export class EWalletService extends ApiService {
  /**
   * Read anew for each request, so one built after the customer has changed carries the new id in
   * `cid`.
   */
  override getCustomerId(): number {
    return this.values.customerId;
  }

  // ---- password

  setMemberEWalletPassword(password: NewWalletPassword) {
    return this.ask(Action.EwalletSetPassword, this.json(password));
  }

  /**
   * Uses the same action as getEWalletPassword, but the caller fills both password fields, which
   * may differ.
   */
  eWalletLogin(login: { EnterPassword: string | null; Password: string }) {
    return this.ask(Action.EwalletPasswordStatus, this.json(login));
  }

  /** With the empty password it tells whether one is set. */
  getEWalletPassword(password: string) {
    return this.ask(Action.EwalletPasswordStatus, this.json({ EnterPassword: password, txtPassword: password }));
  }

  eWalletChangePassword(change: WalletPasswordChange) {
    return this.ask(Action.EWalletChangePassword, this.json(change));
  }

  // ---- statements

  eWalleAccountStatementReport(filter: WalletStatementRequest) {
    return this.ask<Counted<WalletStatement>>(Action.FetchAccountStatement, this.json(filter));
  }

  getcashbackWalletAccountStatement(filter: WalletStatementRequest) {
    return this.ask<Counted<WalletStatement>>(Action.FetchCashbackWalletAccountStatement, this.json(filter));
  }

  // ---- transfer to another member

  getEWalletFundTransfer() {
    return this.get<ReplyWith<FundTransferModel>>(Controller.EWallet, Action.GetFundTransfer);
  }

  /**
   * Goes to the common controller instead of the wallet's, and passes the search term without a
   * customer id.
   */
  getAutoSearchDownlineMem(term: string) {
    return this.get<ReplyWith<WalletMember[]>>(Controller.Common, Action.SearchDownlineMemAutoComplete, { term });
  }

  /**
   * Posts directly instead of through `ask`, so the body holds `s` alone, without `cid`.
   */
  eWalletTransferAmountRequest(transfer: FundTransferModel) {
    return this.post<TextReply>(Controller.EWallet, Action.FundTransfer, { s: this.json(transfer) });
  }

  // ---- withdrawals

  getEWalletEncashTransaction() {
    return this.get<ReplyWith<EncashDetails>>(
      Controller.EWallet,
      Action.GetEwalletAmountRequestTransaction,
      this.asker,
    );
  }

  eWalletEncashAmountRequest(request: EncashRequest) {
    return this.ask(Action.EwalletAmountRequestTransaction, this.json(request), this.language);
  }

  eWalleViewRequestReport(filter: WalletStatementRequest) {
    return this.ask<Counted<WalletRequests>>(Action.EwalletEncashmentReportModel, this.json(filter), this.language);
  }

  /**
   * The id travels as text, not as a JSON object, unlike the request forms above.
   */
  cancelEncashRequest(requestId: number) {
    return this.ask(Action.EwalletEncashRequestCancle, this.text(requestId));
  }

  // ---- more money

  getMemberEWalletAddMoney() {
    return this.get<ReplyWith<AddEWalletMoneyModel>>(Controller.EWallet, Action.MemberAddMoney, this.asker);
  }

  eWalletAddMoneyRequest(request: AddEWalletMoneyModel) {
    return this.ask(Action.EWalletMemberAddMoney, this.json(request), this.language);
  }

  /**
   * The filter itself is the body here. It is not wrapped in `s`, and neither `cid` nor a language
   * is added.
   */
  eWalletAddMoneyReport(filter: AddMoneyReportRequest) {
    return this.post<Counted<WalletRequests>>(Controller.EWallet, Action.EwalletAddMoneyReport, filter);
  }

  rejectAddMoneyRequest(requestId: number) {
    return this.ask(Action.CancelAddMoneyRequest, this.text(requestId), this.language);
  }

  // ---- what requests have in common

  private ask<Reply = ApiReply>(action: ActionName, s: Encrypted<unknown>, language = {}) {
    // `language` is spread into the body, so leaving it out adds no field. For customer 7, a call
    // with `this.language` posts `s`, `cid: 7` and `l`; a call without it posts just `s` and
    // `cid`.
    return this.post<Reply>(Controller.EWallet, action, { s, cid: this.getCustomerId(), ...language });
  }

  /**
   * For posts through `ask`: the language goes as text under `l`.
   */
  private get language() {
    return { l: this.text(this.languageId) };
  }

  /**
   * For look-ups: customer and language go as plain values, the language under `languageId`
   * instead of `l`.
   */
  private get asker() {
    return { cid: this.getCustomerId(), languageId: this.languageId };
  }
}
