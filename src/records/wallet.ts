import type { SelectListItem } from './envelope.ts';

export interface RewardPoints {
  RewardPoints: { Points: number; Message: string; CreatedOn: string }[];
  RewardPointsBalance: number;
  RewardPointsAmount: string;
  MinimumRewardPointsBalance: number;
  MinimumRewardPointsAmount: string;
}

/** The form of a transfer, which goes back filled in. */
export interface FundTransferModel {
  lblBalanceAmount: number;
  lblbal: string;
  txtremark?: string;
  txtamt?: string;
  txtMemberName?: string;
  txtspon?: string;
}

export interface WalletMember {
  Name: string;
  MJD_MemNo: string;
}

export interface NewWalletPassword {
  NewPassword: string;
  ConfirmPassword: string;
}

export interface WalletPasswordChange {
  txtOldPassword: string;
  txtNewPassword: string;
  txtConfirmPassword: string;
  IsOtpVerify: boolean;
}

export interface WalletStatementRequest {
  /** The page's number, from 0. */
  StartIndex: number;
  Length: number;
  AppFilterStatus: number;
  AppFilterFromDate: string;
  AppFilterToDate: string;
  CustomerId?: number;
}

export interface AddMoneyReportRequest {
  /** The page's number, from 0. */
  StartIndex: number;
  Length: number;
  Paymode: string | null;
  Status: number;
  CustomerId: number;
  languageId: number;
}

export interface WalletStatementEntry {
  CreatedOnUtc: string;
  TransactionBy: string;
  IsDebit: boolean;
  Amount: string;
  Remarks: string;
}

interface Balances {
  PasswordEnabled: boolean;
  AccountBalance: string;
  ActualBalance: string;
  PendingEncash: string;
}

export interface WalletStatement extends Balances {
  DataList: WalletStatementEntry[];
}

/** The requests for a withdrawal or for more money. */
export interface WalletRequests extends Balances {
  dataTable: { Id: number }[];
  PaymodeList?: SelectListItem[];
}

export interface EncashDetails {
  /** The currency, a blank and the amount. */
  lblactbal: string;
  MiniEncashAmtWithCurrencySymbol: string;
  MinimumAddMoneyAmount: number;
}

export interface EncashRequest {
  txtuname: string;
  txtha: string;
}

/** The form for more money, which goes back filled in. */
export interface AddEWalletMoneyModel {
  AccountBalance: string;
  MinimumAddMoneyAmount: number | string;
  PaymodeList: SelectListItem[];
  Amount?: string;
  Remark?: string;
  Paymode?: string;
  cid?: number;
  pictureId?: number;
  ChequeDDNo?: string;
  ChequeDDDate?: string;
}
