/*
 * Serves the wallet: its password, the statements of money, cashback and reward points, and
 * transfers to other members. Verifying the password involves the login token, and a transfer
 * later asks with the same token whether it may go ahead. The money and cashback statements filter
 * by day and direction, then let `reportPage` add the balances and cut out the page. For a
 * transfer, the application fetches the form with its one-time key and sends the key back with the
 * amount and the receiver's member number.
 */
import { ApiResultStatus, LoginResult } from '../../src/common/enums.ts';
import { searchMatcher } from '../../src/common/search-matcher.ts';
import { parseAmount } from '../../src/common/typed-numbers.ts';
import type {
  CashbackEntry,
  FundTransferModel,
  NewWalletPassword,
  RewardPoints,
  WalletLogin,
  WalletMember,
  WalletPasswordChange,
  WalletStatementEntry,
  WalletStatementRequest,
} from '../../src/records/wallet.ts';
import { encryptJson } from '../cipher.ts';
import { labelTexts } from '../data/labels.ts';
import { fullName } from '../market/account/customers.ts';
import { localTime } from '../market/clock.ts';
import { fromDollars, formatDollars, formatAmount } from '../market/money.ts';
import { minimumPoints, pointsToDollars } from '../market/wallet/reward-points.ts';
import { Refusal, withRefusalStatus, textFromRequest } from '../refusal.ts';
import { escapeHtml, translate, formatDateTime } from '../texts.ts';
import { success, type Actions } from './action.ts';
import { getPage } from './paging.ts';
import { reportPage, entriesBetween } from './wallet-reports.ts';

const walletLockedText = [
  'Open your wallet with its password first.',
  'Abre primero tu monedero con su contraseña.',
  'افتح محفظتك أولًا بكلمة مرورها.',
] as const;
const unknownMemberText = [
  'Choose somebody else who is a member here.',
  'Elige a otra persona que sea miembro.',
  'اختر شخصًا آخر من الأعضاء.',
] as const;
const passwordSentText = [
  'We’ve sent a new wallet password to your e-mail address.',
  'Hemos enviado una contraseña nueva a tu correo.',
  'أرسلنا كلمة مرور جديدة للمحفظة إلى بريدك الإلكتروني.',
] as const;

/**
 * Fixed here because the request names a page but no length.
 */
const pointEntriesPerPage = 10;

/** Returns a filter for entries: type 0 is money that came in, type 1 is money that went out, any other is both. */
const directionFilter = (type: number) => (entry: { amount: number }) =>
  type === 0 ? entry.amount > 0 : type === 1 ? entry.amount <= 0 : true;

export const wallet: Actions = {
  // ---- password

  /**
   * Checks the wallet's password. A request without a password only asks whether the customer has set one. The answer
   * `WrongPassword` then means yes.
   */
  'POST EWallet/EwalletPasswordStatus': ({ s }: { s: WalletLogin }, { market, member, token }) => {
    // The password can arrive under three names. `??` moves on for a missing field but not for an
    // empty one, so an empty `Password` hides the other two and counts as no password.
    const typedPassword = textFromRequest(s.Password ?? s.EnterPassword ?? s.txtPassword);
    if (typedPassword) {
      // The result isn't used, so a wrong password has to be reported by an exception. Otherwise
      // the next line would answer `Successful`.
      market.walletPasswords.verify(member.id, token, typedPassword);
      return { Status: LoginResult.Successful };
    }
    const isSet = market.walletPasswords.isSet(member.id);
    return { Status: isSet ? LoginResult.WrongPassword : LoginResult.PasswordNotSet };
  },

  'POST EWallet/EwalletSetPassword': ({ s }: { s: NewWalletPassword }, { market, member }) => {
    market.walletPasswords.set(member.id, textFromRequest(s.NewPassword), textFromRequest(s.ConfirmPassword));
    return success;
  },

  'POST EWallet/EWalletChangePassword': ({ s }: { s: WalletPasswordChange }, { market, member, token }) => {
    // The order must match the names on the left. `map` also passes an index and the array, so
    // `textFromRequest` must not gain a second parameter that reacts to them.
    const [old, next, again] = [s.txtOldPassword, s.txtNewPassword, s.txtConfirmPassword].map(textFromRequest);
    // If the change is refused, the exception leaves the action here, and `success` isn't
    // returned.
    withRefusalStatus(ApiResultStatus.Fail, () => market.walletPasswords.change(member.id, token, old, next, again));
    return success;
  },

  'POST EWallet/EWalletForgotPassword': (_request, { language, market, member }) => {
    market.walletPasswords.sendNewPassword(member);
    return { ...success, r: translate(passwordSentText, language) };
  },

  // ---- statements

  'POST EWallet/FetchAccountStatement': ({ s }: { s: WalletStatementRequest }, context) => {
    const { currency, language } = context.member;
    // Both filters run before the paging, so that the count in `c` and the pages refer to the
    // filtered entries.
    const entries = entriesBetween(context.market.wallets.entries(context.member.id), s).filter(
      directionFilter(s.AppFilterStatus),
    );
    // The direction moves into `IsDebit` and the amount loses its sign: -12 becomes a debit of 12.
    const toRow = ({ amount, author, createdAt, remark }: (typeof entries)[number]): WalletStatementEntry => ({
      CreatedOnUtc: formatDateTime(createdAt, language),
      TransactionBy: author,
      IsDebit: amount < 0,
      Amount: formatDollars(Math.abs(amount), currency),
      Remarks: translate(remark, language),
    });
    return reportPage(context, entries, s, (page) => ({ DataList: page.map(toRow) }));
  },

  'POST EWallet/FetchCashbackWalletAccountStatement': ({ s }: { s: WalletStatementRequest }, context) => {
    const { language, market, member } = context;
    const entries = entriesBetween(market.cashback.entries(member.id), s).filter(directionFilter(s.AppFilterStatus));
    // An entry with the amount 0 is a debit here, in line with type 1 of `directionFilter`. An
    // entry expires at the very moment of `expiresAt`, not after it, and one without that moment
    // doesn't expire.
    const toRow = ({
      amount,
      createdAt,
      expiresAt,
      remark,
      usedInOrderId,
    }: (typeof entries)[number]): CashbackEntry => ({
      CreatedOnUtc: formatDateTime(createdAt, language),
      TransactionBy: 'Member',
      IsDebit: amount <= 0,
      Amount: fromDollars(Math.abs(amount), member.currency).toFixed(2),
      Remarks: escapeHtml(translate(remark, language)),
      IsUsed: !!usedInOrderId,
      IsExpired: !!expiresAt && expiresAt <= market.clock.now(),
      ExpiryDateUtc: expiresAt ? localTime(expiresAt).replace('T', ' ') : '',
      UsedInCustomOrderNumber: usedInOrderId ? `#${usedInOrderId}` : '',
    });
    // `reportPage` spreads the page's fields over its own, so this spendable cashback replaces the
    // wallet's `AccountBalance` in the reply. The other balances remain those of the wallet.
    const AccountBalance = formatDollars(market.cashback.state(member.id).spendable, member.currency);
    return reportPage(context, entries, s, (page) => ({ AccountBalance, DataList: page.map(toRow) }));
  },

  /** `c` is the number of the page. The first page has the number 1. */
  'POST Order/CustomerRewardPoints': ({ c }: { c: string }, { language, market, member }) => {
    const { currency, id } = member;
    const balance = market.rewardPoints.balance(id);
    // `getPage` counts from 0: "1" gives index 0 with the first ten entries, "3" gives index 2.
    const shownEntries = getPage(market.rewardPoints.entries(id), Number(c) - 1, pointEntriesPerPage);
    // Two balances appear here: `PointsBalance` belongs to a single entry, `RewardPointsBalance`
    // to the account as a whole. The dollar values are derived from points and then shown in the
    // member's currency.
    return {
      ...success,
      r: encryptJson<RewardPoints>({
        RewardPoints: shownEntries.map(({ changedAt, balance: PointsBalance, message, points: Points }) => {
          return { CreatedOn: localTime(changedAt), Points, PointsBalance, Message: translate(message, language) };
        }),
        RewardPointsBalance: balance,
        RewardPointsAmount: formatDollars(pointsToDollars(balance), currency),
        MinimumRewardPointsBalance: minimumPoints,
        MinimumRewardPointsAmount: formatDollars(pointsToDollars(minimumPoints), currency),
      }),
    };
  },

  // ---- transfer to another member

  'GET Common/SearchDownlineMemAutoComplete': ({ term }: { term: string }, { market, member }) => {
    const matches = searchMatcher(term);
    const foundMembers = market.customers.all.filter(
      (one) => one !== member && one.status === 'active' && matches(fullName(one)),
    );
    // `MJD_MemNo` is the number by which `FundTransfer` finds the receiver, where it arrives as
    // `txtspon`.
    return {
      r: encryptJson<WalletMember[]>(foundMembers.map((one) => ({ Name: fullName(one), MJD_MemNo: one.memberNumber }))),
    };
  },

  'GET EWallet/GetFundTransfer': (_request, { market, member }) => {
    const { currency, id } = member;
    // Without a wallet password there is no form and no one-time key. The empty `r` matches what
    // `reportPage` returns in that case.
    if (!market.walletPasswords.isSet(id)) return { Status: ApiResultStatus.Fail, r: '' };
    const availableDollars = market.wallets.availableDollars(id);
    return {
      ...success,
      r: encryptJson<FundTransferModel>({
        lblBalanceAmount: fromDollars(availableDollars, currency),
        lblbal: formatDollars(availableDollars, currency),
        OneTimeKey: market.walletFormKeys.next(),
      }),
    };
  },

  /** The text in the reply starts with a space, which the application removes. */
  'POST EWallet/FundTransfer': ({ s }: { s: FundTransferModel }, { market, member, token }) => {
    const { customers, walletFormKeys, walletPasswords, wallets } = market;
    // Checked before anything in the form is read, so a locked wallet asks for its password even
    // if the amount is wrong too.
    if (!walletPasswords.canTransfer(member.id, token)) {
      throw new Refusal(walletLockedText, [], { Status: -1 }); // with -1, the application asks for the password
    }
    const amount = parseAmount(textFromRequest(s.txtamt));
    // An amount of 0 is refused with the same text as one that can't be read.
    if (!amount) throw new Refusal(labelTexts('Admin.Ewallet.EnterAmountToTransfer'));
    // Outer spaces are removed before the cut, so they don't use up the 100 characters.
    const remark = textFromRequest(s.txtremark).trim().slice(0, 100);
    const receiver = customers.all.find(({ memberNumber }) => memberNumber === s.txtspon);
    // `?.` covers a number that nobody has: undefined isn't "active", so it is refused like an
    // inactive account or the member's own.
    if (receiver?.status !== 'active' || receiver.id === member.id) throw new Refusal(unknownMemberText);
    // The checks stand before `runOnce`, so a refused amount or receiver doesn't reach the
    // one-time key, and the customer can correct the same form.
    return walletFormKeys.runOnce(member.id, s, () => {
      // The typed amount is in the member's currency and is converted for the wallet. The reply
      // repeats the amount as typed, not the converted one.
      wallets.transfer(member, receiver, wallets.toWalletDollars(member, amount), remark);
      return { ...success, r: ` ${formatAmount(amount, member.currency)} · ${fullName(receiver)}` };
    });
  },
};
