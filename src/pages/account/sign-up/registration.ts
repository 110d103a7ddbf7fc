import { Injectable, inject } from '@angular/core';
import { ApiResultStatus, OtpType, UserRegistrationType } from '../../../common/enums.ts';
import { Popups } from '../../../components/popups/popups.ts';
import type { LoginResponseData, RegistrationData, SocialLoginModel } from '../../../records/account.ts';
import { AccountApi } from '../../../services/server/account-api.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { isAnswered } from '../../../utility/asking/failures.ts';
import { sendOnce } from '../../../utility/asking/send-once.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { inFront } from '../../../utility/pages/in-front.ts';
import { Stack } from '../../../utility/pages/stack.ts';
import { oneTimeCode } from '../one-time-code.ts';
import { ShopTypeStep } from '../shop-type-step.ts';
import { SignedInState } from '../signed-in-state.ts';
import { SocialCheck } from '../social-check.ts';
import { TrialSignIn } from '../trial-sign-in.ts';

const unknownReferral = 'Invalid Referral Code';

/** Makes a customer of a completed form: code, registration, sign-in, first address. */
@Injectable()
export class Registration {
  private readonly accountApi = inject(AccountApi);
  private readonly common = inject(CommonUtility);
  private readonly askForCode = oneTimeCode();
  private readonly isInFront = inFront();
  private readonly popups = inject(Popups);
  private readonly sendOnce = sendOnce();
  private readonly shopTypeStep = inject(ShopTypeStep);
  private readonly signedIn = inject(SignedInState);
  private readonly socialCheck = inject(SocialCheck);
  private readonly stack = inject(Stack);
  private readonly trial = inject(TrialSignIn);
  private readonly values = inject(AppVariables);

  /** The new customer's sign-in, where only that has told that the account is there. */
  private accepted?: LoginResponseData;

  /**
   * False when nobody has the referral code; every other obstacle is said in words. `knownEmail`: with which the customer
   * tried to sign in.
   */
  async saveRegistration(record: RegistrationData, knownEmail: string): Promise<boolean> {
    const confirmed = await this.confirm(record);
    if (!confirmed) return true;
    try {
      const isRegistered = await this.postRegistrationData(confirmed);
      if (isRegistered) await this.autoLoginAfterSignUp(record, !!knownEmail);
      return true;
    } catch (failure) {
      if (failure === unknownReferral) return false;
      throw failure;
    }
  }

  /** Registers the owner of a social account without a form. False when there has to be one after all. */
  async autoSignUp(record: RegistrationData, account: SocialLoginModel): Promise<boolean> {
    const { emailAddress: Email, firstName: FirstName, lastname: LastName, uniqueId: SocialAccountId } = account;
    const Password = `${crypto.randomUUID().slice(15)}aA1`; // nobody needs to know it, and it meets every rule for passwords
    const own = { Email, FirstName, LastName, Password, SocialAccountId, IsSocialSignIn: true };
    try {
      if (!(await this.postRegistrationData({ ...record, ...own }))) return false;
    } catch (refusal) {
      this.common.showFailure(refusal);
      return false;
    }
    const reply = await this.socialCheck.ask(SocialAccountId, Email);
    if (!this.isInFront()) return true;
    if (reply && reply !== 'unknown') {
      await this.signedIn.beginAsNew(reply, Email);
      await this.addFirstAddress();
    } else {
      await this.stack.goBack('/sign-in');
    }
    return true;
  }

  /** With the code that the customer has typed; undefined without one. */
  private async confirm(record: RegistrationData): Promise<RegistrationData | undefined> {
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
        check: async () => {
          this.accepted = await this.signIn(record);
          return this.accepted && { Status: ApiResultStatus.Success };
        },
        seenIn: { name: 'app.signin', path: '/sign-in' },
      });
      const { r, Status = 0 } = await common.ask(sending);
      if (Status > 0) common.showSuccessToast(r ?? '');
      return Status > 0;
    } catch (failure) {
      if (typeof failure === 'string' || isAnswered(failure)) throw failure;
      const reasons = common.failureText(failure, { first: ['', 'txtPassword'] });
      const title = common.getLanguageResoureString('app.register.error.registererror');
      if (reasons && this.isInFront()) common.populateAlert(title, reasons);
      return false;
    }
  }

  private async autoLoginAfterSignUp(record: RegistrationData, isKnownByEmail: boolean): Promise<void> {
    if (!this.isInFront()) return; // whoever has gone on signs in when they want to
    if (!this.accepted) await this.common.saveOneSignalId();
    const reply = this.accepted ?? (await this.signIn(record, isKnownByEmail).catch(() => undefined));
    if (!this.isInFront()) return;
    const name = nameOf(record, isKnownByEmail);
    if (!reply) return this.leaveToSignIn(name);
    await this.signedIn.beginAsNew(reply, name);
    await this.addFirstAddress();
  }

  private signIn(record: RegistrationData, isKnownByEmail = false): Promise<LoginResponseData | undefined> {
    return this.trial.ask({
      Username: nameOf(record, isKnownByEmail),
      CountryCode: record.CountryCode ?? undefined,
      Password: record.Password ?? undefined,
    });
  }

  /** The account is there, whatever has become of the sign-in after it. */
  private async leaveToSignIn(userName: string): Promise<void> {
    const { common, stack, values } = this;
    common.keep('userName', userName);
    values.username = userName;
    await stack.replacePage('/sign-in');
    common.showSuccessToast(common.getLanguageResoureString('account.register.ready'));
  }

  private async addFirstAddress(): Promise<void> {
    const saved = await this.popups.addAddress({ PageName: 'SignUp', Flag: true }, { backdropDismiss: false });
    if (!this.isInFront()) return; // the login was withdrawn meanwhile
    if (saved) await this.shopTypeStep.follow(true);
    else await this.stack.replacePage('/location-detection');
  }
}

/** What a new customer signs in with. The operator need not ask for both. */
function nameOf({ Email, Phone, UserRegistrationType: type }: RegistrationData, isKnownByEmail: boolean): string {
  const isByEmail = type === UserRegistrationType.Standard || isKnownByEmail;
  return (isByEmail ? [Email, Phone] : [Phone, Email]).find(Boolean) ?? '';
}
