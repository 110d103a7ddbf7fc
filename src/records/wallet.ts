import type { SelectListItem } from './envelope.ts';

/** An amount as a text with its currency, or as a number. */
export type WalletAmount = string | number;

/** One page of the history of reward points, with the current balances. */
export interface RewardPoints {
  RewardPoints: RewardPointsEntry[];
  RewardPointsBalance: number | string;
  /** The value of the points in money. */
  RewardPointsAmount: WalletAmount;
  MinimumRewardPointsBalance: number | string;
  MinimumRewardPointsAmount: WalletAmount;
}

export interface RewardPointsEntry {
  CreatedOn: string;
  Points: number;
  PointsBalance: number;
  Message: string;
}

/** The form to transfer money to another member. The server sends it, and the application sends it back filled in. */
export interface FundTransferModel {
  lblBalanceAmount: number;
  lblbal: WalletAmount;
  /** Each form has a new key, so that the server notices if it gets the same form twice. */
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

export interface PagedRequest {
  /** Which page of the list: 0 for the first `Length` entries, 1 for the next ones. */
  StartIndex: number;
  Length: number;
}

export interface WalletStatementRequest extends PagedRequest {
  /** 3 for all entries, 0 for money received, 1 for money spent. */
  AppFilterStatus: number;
  /** A day with slashes, as "31/01/2027", or empty. */
  AppFilterFromDate: string;
  AppFilterToDate: string;
  CustomerId?: number;
}

export interface EncashReportRequest extends PagedRequest {
  AppFilterStatus: number;
  /** A day with hyphens, as "31-01-2027", or empty. */
  AppFilterFromDate?: string;
  AppFilterToDate?: string;
}

export interface AddMoneyReportRequest extends PagedRequest {
  /** A payment method, such as "Payments.BankTransfer"; null or empty for all payment methods. */
  Paymode: string | null;
  /** 3 for all requests, 0 for pending, 1 for confirmed, 2 for rejected ones. */
  Status: number;
  CustomerId: number;
  languageId: number;
}

/** The balances that the server sends together with each list of wallet entries, such as the statement. */
export interface WalletBalances {
  /** Whether the customer must enter the wallet's password before the list is shown. */
  PasswordEnabled: boolean;
  /** All money in the wallet, including `PendingEncash`. In the cashback wallet: the cashback that can be used. */
  AccountBalance: WalletAmount;
  /** The money that the customer can spend. */
  ActualBalance: WalletAmount;
  /** The money that is reserved for requested withdrawals. */
  PendingEncash: WalletAmount;
}

export interface WalletStatementEntry {
  CreatedOnUtc: string;
  /** Who made the transaction: "Member" is the customer. */
  TransactionBy: string;
  IsDebit: boolean;
  Amount: WalletAmount;
  /** HTML */
  Remarks: string;
}

export interface CashbackEntry extends WalletStatementEntry {
  IsUsed: boolean;
  IsExpired: boolean;
  /** As "2027-01-31 18:22". */
  ExpiryDateUtc: string;
  UsedInCustomOrderNumber: string;
}

export interface WalletStatement<Entry = WalletStatementEntry> extends WalletBalances {
  DataList: Entry[];
}

/** A request to add money to the wallet. */
export interface AddMoneyReportEntry {
  ID: number;
  RequestDatetime: string;
  /** "Pending", "Confirmed" or "Rejected". */
  Status: string;
  RequestAmount: WalletAmount;
  Paymode: string;
  /** The text of the button that cancels the request; "-" if it can't be cancelled any more. */
  Action: string;
  PictureThumbnailUrl: string;
  /** HTML */
  Remarks: string;
}

export interface AddMoneyReport extends WalletBalances {
  dataTable: AddMoneyReportEntry[];
  PaymodeList: SelectListItem[];
}

/** A request to withdraw money from the wallet. */
export interface EncashReportEntry {
  ID: number;
  RequestedDateTime: string;
  RequestedAmount: WalletAmount;
  ConfirmedAmount: WalletAmount;
  ConfirmeRejectedDate: string;
  /** For example "Pending" or "Rejected". The application translates it. */
  Status: string;
  Action: string;
  /** HTML */
  Remark: string;
}

export interface EncashRequestReport extends WalletBalances {
  dataTable: EncashReportEntry[];
}

export interface EncashDetails {
  /** The money that can be withdrawn, as a number or as a text such as "$ 25.00". */
  lblactbal: WalletAmount;
  MiniEncashAmtWithCurrencySymbol: string;
  /** Despite its name, this is the smallest amount that can be withdrawn. */
  MinimumAddMoneyAmount: number | string;
}

/** What the application sends to withdraw money from the wallet. */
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

/** The form to add money to the wallet. The server sends it, and the application sends it back filled in. */
export interface AddEWalletMoneyModel {
  AccountBalance: WalletAmount;
  /** The smallest amount that can be added. */
  MinimumAddMoneyAmount: number | string;
  PaymodeList: SelectListItem[];
  bankInfoList: BankInfo[];
  /** Each form has a new key, so that the server notices if it gets the same form twice. */
  OneTimeKey?: string;
  Amount?: string;
  Remark?: string;
  Paymode?: string;
  /** The customer's id. */
  cid?: number;
  pictureId?: number;
  BankName?: string;
  BranchName?: string;
  /** The number of the cheque or bank transfer. */
  ChequeDDNo?: string;
  /** The date of the cheque or bank transfer, as "31-01-2027". */
  ChequeDDDate?: string;
}
