import { Injectable, inject } from '@angular/core';
import { ApiResultStatus, OtpType, UserRegistrationType } from '../../../common/enums.ts';
import { Popups } from '../../../components/popups/popups.ts';
import type { LoginResponseData, RegistrationData, SocialLoginModel } from '../../../records/account.ts';
import { AccountApi } from '../../../services/server/account-api.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { isHandled } from '../../../utility/asking/failures.ts';
import { sendOnce } from '../../../utility/asking/send-once.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { inFront } from '../../../utility/pages/in-front.ts';
import { Stack } from '../../../utility/pages/stack.ts';
import { codeAsker } from '../code-dialog.ts';
import { ShopTypeStep } from '../shop-type-step.ts';
import { SignedInState } from '../signed-in-state.ts';
import { SocialCustomers } from '../social-customers.ts';
import { SilentSignIn } from '../silent-sign-in.ts';

const unknownReferralMessage = 'Invalid Referral Code';

@Injectable()
export class Registration {
  private readonly accountApi = inject(AccountApi);
  private readonly common = inject(CommonUtility);
  private readonly askForCode = codeAsker();
  private readonly isInFront = inFront();
  private readonly popups = inject(Popups);
  private readonly sendOnce = sendOnce();
  private readonly shopTypeStep = inject(ShopTypeStep);
  private readonly signedInState = inject(SignedInState);
  private readonly socialCustomers = inject(SocialCustomers);
  private readonly stack = inject(Stack);
  private readonly silentSignIn = inject(SilentSignIn);
  private readonly values = inject(AppVariables);

  /**
   * The new customer's login. It is set only if the server's answer to the registration was lost: signing in then shows
   * whether the registration has succeeded.
   */
  private loginReply?: LoginResponseData;

  /** Registers the customer and signs them in. Returns false only if the server doesn't know the referral code. */
  async saveRegistration(record: RegistrationData, prefilledEmail: string): Promise<boolean> {
    const recordWithCode = await this.addOneTimeCode(record);
    if (!recordWithCode) return true;
    try {
      const isRegistered = await this.postRegistrationData(recordWithCode);
      if (isRegistered) await this.autoLoginAfterSignUp(record, !!prefilledEmail);
      return true;
    } catch (failure) {
      if (failure === unknownReferralMessage) return false;
      throw failure;
    }
  }

  /**
   * Registers a customer with the data of a social account, without the form. Returns false if that fails: the customer
   * then has to fill in the form.
   */
  async autoSignUp(record: RegistrationData, account: SocialLoginModel): Promise<boolean> {
    const { emailAddress: Email, firstName: FirstName, lastname: LastName, uniqueId: SocialAccountId } = account;
    const Password = `${crypto.randomUUID().slice(15)}aA1`; // a random password, which the customer never uses
    const accountFields = { Email, FirstName, LastName, Password, SocialAccountId, IsSocialSignIn: true };
    try {
      if (!(await this.postRegistrationData({ ...record, ...accountFields }))) return false;
    } catch (refusal) {
      this.common.showFailure(refusal);
      return false;
    }
    const reply = await this.socialCustomers.findCustomer(SocialAccountId, Email);
    if (!this.isInFront()) return true;
    if (reply && reply !== 'unknown') {
      await this.signedInState.storeNewLogin(reply, Email);
      await this.addFirstAddress();
    } else {
      await this.stack.goBack('/sign-in');
    }
    return true;
  }

  /**
   * Asks for a one-time code if the server needs one, and adds it to the record. Returns undefined if the customer
   * doesn't enter it.
   */
  private async addOneTimeCode(record: RegistrationData): Promise<RegistrationData | undefined> {
    if (!record.OtpEnabled) return record;
    const otpModel = {
      email: record.Email ?? undefined,
      mobileNumber: record.Phone ?? undefined,
      otpType: OtpType.Registration,
      ReferralCode: record.ReferralCode ?? undefined,
      countryCode: record.CountryCode ?? undefined,
    };
    const Otp = await this.askForCode(otpModel, record);
    return Otp === undefined ? undefined : { ...record, Otp };
  }

  private async postRegistrationData(record: RegistrationData): Promise<boolean> {
    const { accountApi, common, values } = this;
    const request = { ...record, CustomerRoleId: values.RoleId, CustomerPushPlayerId: accountApi.pushId };
    try {
      const sending = this.sendOnce(accountApi.postRegistration(request), {
        findLostReply: async () => {
          this.loginReply = await this.signIn(record);
          return this.loginReply && { Status: ApiResultStatus.Success };
        },
        pageToCheck: { name: 'app.signin', path: '/sign-in' },
      });
      const { r, Status = 0 } = await common.ask(sending);
      if (Status > 0) common.showSuccessToast(r ?? '');
      return Status > 0;
    } catch (failure) {
      if (typeof failure === 'string' || isHandled(failure)) throw failure;
      const reasons = common.failureText(failure, { firstListNames: ['', 'txtPassword'] });
      const title = common.getLanguageResoureString('app.register.error.registererror');
      if (reasons && this.isInFront()) common.populateAlert(title, reasons);
      return false;
    }
  }

  private async autoLoginAfterSignUp(record: RegistrationData, isEmailPrefilled: boolean): Promise<void> {
    if (!this.isInFront()) return; // the customer has left the page, and can sign in later
    if (!this.loginReply) await this.common.saveOneSignalId();
    const reply = this.loginReply ?? (await this.signIn(record, isEmailPrefilled).catch(() => undefined));
    if (!this.isInFront()) return;
    const userName = userNameOf(record, isEmailPrefilled);
    if (!reply) return this.openSignIn(userName);
    await this.signedInState.storeNewLogin(reply, userName);
    await this.addFirstAddress();
  }

  private signIn(record: RegistrationData, isEmailPrefilled = false): Promise<LoginResponseData | undefined> {
    return this.silentSignIn.signIn({
      Username: userNameOf(record, isEmailPrefilled),
      CountryCode: record.CountryCode ?? undefined,
      Password: record.Password ?? undefined,
    });
  }

  private async openSignIn(userName: string): Promise<void> {
    const { common, stack, values } = this;
    common.keep('userName', userName);
    values.username = userName;
    await stack.replacePage('/sign-in');
    common.showSuccessToast(common.getLanguageResoureString('account.register.ready'));
  }

  private async addFirstAddress(): Promise<void> {
    const saved = await this.popups.addAddress({ PageName: 'SignUp', Flag: true }, { backdropDismiss: false });
    if (!this.isInFront()) return; // the login can end while the address form is open
    if (saved) await this.shopTypeStep.openNextPage(true);
    else await this.stack.replacePage('/location-detection');
  }
}

/**
 * Returns the email address or the phone number: the one that the server uses as the user name. If it is empty, the
 * other one is returned.
 */
function userNameOf({ Email, Phone, UserRegistrationType: type }: RegistrationData, isEmailPrefilled: boolean): string {
  const prefersEmail = type === UserRegistrationType.Standard || isEmailPrefilled;
  return (prefersEmail ? [Email, Phone] : [Phone, Email]).find(Boolean) ?? '';
}
