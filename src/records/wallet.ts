import type { SelectListItem } from './envelope.ts';

/** An amount as the server writes it, or a bare number. */
export type Sum = string | number;

/** One page of the history, with the balances of this moment. */
export interface RewardPoints {
  RewardPoints: RewardPointsEntry[];
  RewardPointsBalance: number | string;
  /** What the points are worth. */
  RewardPointsAmount: Sum;
  MinimumRewardPointsBalance: number | string;
  MinimumRewardPointsAmount: Sum;
}

export interface RewardPointsEntry {
  CreatedOn: string;
  Points: number;
  PointsBalance: number;
  Message: string;
}

/** The form of a transfer, which goes back filled in. */
export interface FundTransferModel {
  lblBalanceAmount: number;
  lblbal: Sum;
  /** Good for one transfer. */
  OneTimeKey?: string;
  txtremark?: string;
  txtamt?: string;
  txtMemberName?: string;
  txtspon?: string;
}

export interface WalletMember {
  Name: string;
  MJD_MemNo: string;
}

export interface WalletLogin {
  EnterPassword: string;
  Password?: string;
  txtPassword?: string;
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

export interface WalletPage {
  /** The page's number, from 0. */
  StartIndex: number;
  Length: number;
}

export interface WalletStatementRequest extends WalletPage {
  /** 3 all, 0 what came in, 1 what went out. */
  AppFilterStatus: number;
  /** "31/01/2027", or empty. */
  AppFilterFromDate: string;
  AppFilterToDate: string;
  CustomerId?: number;
}

export interface EncashReportRequest extends WalletPage {
  AppFilterStatus: number;
  /** "31-01-2027", or empty. */
  AppFilterFromDate?: string;
  AppFilterToDate?: string;
}

export interface AddMoneyReportRequest extends WalletPage {
  /** A pay mode's system name; null or empty for all. */
  Paymode: string | null;
  /** 3 all, 0 pending, 1 confirmed, 2 rejected. */
  Status: number;
  CustomerId: number;
  languageId: number;
}

/** What every list of the wallet comes with. */
export interface WalletBalances {
  /** The wallet has a password to ask for. */
  PasswordEnabled: boolean;
  AccountBalance: Sum;
  ActualBalance: Sum;
  PendingEncash: Sum;
}

export interface WalletStatementEntry {
  CreatedOnUtc: string;
  /** "Member" for the customer. */
  TransactionBy: string;
  IsDebit: boolean;
  Amount: Sum;
  /** HTML */
  Remarks: string;
}

export interface CashbackEntry extends WalletStatementEntry {
  IsUsed: boolean;
  IsExpired: boolean;
  /** Date, blank, time. */
  ExpiryDateUtc: string;
  UsedInCustomOrderNumber: string;
}

export interface WalletStatement<Entry = WalletStatementEntry> extends WalletBalances {
  DataList: Entry[];
}

/** A request for more money. */
export interface AddMoneyReportEntry {
  ID: number;
  RequestDatetime: string;
  /** "Pending", "Confirmed" or "Rejected". */
  Status: string;
  RequestAmount: Sum;
  Paymode: string;
  /** The name of the button that cancels it; "-" when it is too late. */
  Action: string;
  PictureThumbnailUrl: string;
  /** HTML */
  Remarks: string;
}

export interface AddMoneyReport extends WalletBalances {
  dataTable: AddMoneyReportEntry[];
  PaymodeList: SelectListItem[];
}

/** A request for a withdrawal. */
export interface EncashReportEntry {
  ID: number;
  RequestedDateTime: string;
  RequestedAmount: Sum;
  ConfirmedAmount: Sum;
  ConfirmeRejectedDate: string;
  /** "Pending", "Confirm", "Un-confirm", "Cancelled" or "Rejected". */
  Status: string;
  Action: string;
  /** HTML */
  Remark: string;
}

export interface EncashRequestReport extends WalletBalances {
  dataTable: EncashReportEntry[];
}

export interface EncashDetails {
  /** As a text the currency, a blank and the amount. */
  lblactbal: Sum;
  MiniEncashAmtWithCurrencySymbol: string;
  /** The smallest withdrawal. */
  MinimumAddMoneyAmount: number | string;
}

export interface EncashRequest {
  /** The remark. */
  txtha: string;
  /** The amount. */
  txtuname: string;
}

export interface BankInfo {
  Id: number;
  BankName: string;
  BranchName: string;
  CreatedOnUtc: string;
  LastUpdatedOnUtc: string;
}

/** The form for more money, which goes back filled in. */
export interface AddEWalletMoneyModel {
  AccountBalance: Sum;
  /** The smallest top-up. */
  MinimumAddMoneyAmount: number | string;
  PaymodeList: SelectListItem[];
  bankInfoList: BankInfo[];
  /** Good for one request. */
  OneTimeKey?: string;
  Amount?: string;
  Remark?: string;
  Paymode?: string;
  cid?: number;
  pictureId?: number;
  BankName?: string;
  BranchName?: string;
  /** The number of the cheque or the transfer. */
  ChequeDDNo?: string;
  /** "31-01-2027" */
  ChequeDDDate?: string;
}
