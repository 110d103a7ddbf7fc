/*
 * Takes a customer from the typed name and password to the page that opens after signing in.
 * loginObject makes sure that the settings are there, sends the request and hands an accepted
 * reply to continueAfterLogin, which stores it, loads the address book and goes on to the choice
 * of the next page. A social login and a stored login join that path later, at
 * redirectToLanguageSelect. The public methods share one Busy, so isLoginReqSent covers them
 * together.
 */
import { Injectable, inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { ApiResultStatus, OtpType, UserRegistrationType } from '../../../common/enums.ts';
import { FirstPopups } from '../../../components/popups/first-popups.ts';
import type { LoginRequest, LoginResponseData, OtpModel } from '../../../records/account.ts';
import type { CustomerAddress } from '../../../records/location.ts';
import { EventsService } from '../../../services/events.service.ts';
import { DeliveryPlace } from '../../../services/place/delivery-place.service.ts';
import { SignInApi } from '../../../services/server/sign-in-api.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { Busy } from '../../../utility/busy.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { inFront } from '../../../utility/pages/in-front.ts';
import { Stack } from '../../../utility/pages/stack.ts';
import { codeAsker } from '../code-dialog.ts';
import { ShopTypeStep } from '../shop-type-step.ts';
import { SignedInState } from '../signed-in-state.ts';
import { afterSignIn, needsCode } from './sign-in-rules.ts';
import { SignInOptions } from './sign-in-options.ts';

@Injectable()
export class SignInFlow {
  private readonly api = inject(SignInApi);
  private readonly askForCode = codeAsker();
  private readonly common = inject(CommonUtility);
  private readonly events = inject(EventsService);
  private readonly isInFront = inFront();
  private readonly navigation = inject(NavController);
  private readonly place = inject(DeliveryPlace);
  private readonly popups = inject(FirstPopups);
  private readonly shopTypeStep = inject(ShopTypeStep);
  private readonly signedInState = inject(SignedInState);
  private readonly stack = inject(Stack);
  private readonly options = inject(SignInOptions);
  private readonly values = inject(AppVariables);

  private readonly busy = new Busy();
  readonly isLoginReqSent = this.busy.isRunning;

  reloadSettings(): Promise<void> {
    // True stands for a tap by the customer, so a failure to load is shown as a message.
    return this.busy.run(() => this.options.getLogin(true));
  }

  async loginObject(userName: string, password: string): Promise<void> {
    const { common, options, values } = this;
    await this.busy.run(async () => {
      // The country code and the test for a one-time code both come from the settings. getLogin
      // catches its own failures, so only the second check notices that nothing has arrived.
      if (!options.hasSettings()) await options.getLogin(true);
      if (!options.hasSettings()) return;
      try {
        // Awaited first, because the request below reads the stored push id.
        await common.saveOneSignalId();
        const request: LoginRequest = {
          Username: userName,
          CountryCode: options.code(),
          Password: password || undefined,
          PushPlayerId: common.storedText('OneSignalPushPlayerId'),
          CustomerRoleId: values.RoleId,
          VendorTypeId: values.VendorTypeId,
        };
        const reply = await this.loginFromServer(request);
        // No reply means that the sign-in has ended without an error, for instance because no code
        // was entered.
        if (reply) await this.continueAfterLogin(reply);
      } catch (failure) {
        // The undefined that loginFromServer throws for an unusable reply is caught here too.
        common.showFailure(failure, { firstListNames: ['LoginError', 'server_error'] });
      }
    });
  }

  /**
   * Sends the login request, and asks for a one-time code if one is needed. Returns undefined if the customer isn't
   * signed in after that.
   */
  private async loginFromServer(request: LoginRequest): Promise<LoginResponseData | undefined> {
    const { common, options } = this;
    const { Status, r } = await common.ask(this.api.memberLogin(request));
    if (!this.isInFront()) return undefined; // the customer has left the page, so the sign-in ends here
    if (Status === ApiResultStatus.Success) {
      const reply = common.readField(r);
      if (!reply) throw undefined;
      // A request with a code is the second round. Without this return, needsCode would be true
      // again and the customer would be asked for one code after another.
      if (request.Otp) return reply;
      // If the reply has no customer, the operator has perhaps switched on one-time codes since this page was opened.
      // So the settings are loaded again.
      if (!reply.CustomerId) await options.getLogin();
      // Tested before CustomerId, because a reply without a customer is no error while a code is
      // still due. With OtpEnabled and PasswordEnabled but no SignInOtpEnabled, the password is
      // enough and no code is asked for.
      if (needsCode(options.customerSettings())) return this.confirmByCode(request);
      if (!reply.CustomerId) throw undefined;
      return reply;
    }
    if (Status !== ApiResultStatus.Fail) {
      common.showWarningToast(common.getLanguageResoureString('Account.Login.WrongCredentials.CustomerNotExist'));
      await this.offerSignUp(request.Username);
    }
    return undefined;
  }

  private async confirmByCode(request: LoginRequest): Promise<LoginResponseData | undefined> {
    // The one typed name fills both email and mobileNumber, as it can be either.
    const otpModel: OtpModel = {
      email: request.Username,
      mobileNumber: request.Username,
      otpType: OtpType.Login,
      countryCode: this.options.code(),
    };
    const Otp = await this.askForCode(otpModel, this.options.customerSettings());
    // The copy adds the code and leaves the first request as it was.
    return Otp === undefined ? undefined : this.loginFromServer({ ...request, Otp });
  }

  private async offerSignUp(userName: string): Promise<void> {
    const isMobileLogin = this.options.customerSettings().UserRegistrationType === UserRegistrationType.MobileNumber;
    await this.navigation.navigateForward('/sign-up', {
      state: {
        backButton: false,
        loginDataModal: { Username: userName, CountryCode: this.options.country() },
        LoginWithMobile: isMobileLogin,
      },
    });
  }

  private async continueAfterLogin(reply: LoginResponseData): Promise<void> {
    const { common } = this;
    // Not awaited yet, so that storing the login and loading the addresses overlap.
    const storing = this.signedInState.storeLogin(reply, this.options.country());
    common.forget('previousPagePath', 'previousPagePathProductId');
    // A failed address request doesn't spoil the sign-in. The count is then undefined, not 0, and
    // afterSignIn answers 'choose address' instead of 'find place'.
    const addressBook = await common.ask(this.api.getAddressApi(), 'r').catch(() => undefined);
    await storing;
    const addresses = addressBook?.Addresses;
    if (!this.values.isLogin) return; // the login has ended while the addresses were loading
    if (addresses?.length) {
      common.keep('addressList', addresses);
      this.events.isAddressAvailableEvent(1);
    }
    // The addresses are kept even if the customer has left the page; only the change of page is
    // dropped.
    if (this.isInFront()) await this.redirectToLanguageSelect(addresses);
  }

  continueAfterSocialLogin(reply: LoginResponseData): Promise<void> {
    return this.busy.run(async () => {
      await this.signedInState.storeLogin(reply, this.options.country());
      // The empty list leads to 'find place' unless a delivery address is already set.
      await this.redirectToLanguageSelect([]);
    });
  }

  continueWithStoredLogin(): Promise<void> {
    // Nothing stored counts as an empty list. Two stored addresses without a delivery address give
    // 'choose address'.
    return this.busy.run(() => this.redirectToLanguageSelect(this.common.stored('addressList') ?? []));
  }

  /** Opens the first page. If there is no delivery address yet, the customer chooses a place before that. */
  private async redirectToLanguageSelect(addresses: CustomerAddress[] | undefined): Promise<void> {
    const hasAddress = !!this.place.address();
    switch (afterSignIn(hasAddress, addresses?.length)) {
      case 'first page':
        return this.stack.replacePage(this.values.CustomerAppOnAppInitFirstPagePath);
      case 'choose address':
        return this.selectAddress();
      case 'find place':
        return this.stack.replacePage('/location-detection');
    }
  }

  private async selectAddress(): Promise<void> {
    const address = await this.popups.chooseAddress('signin', { showBackdrop: false, backdropDismiss: false });
    if (!this.values.isLogin || !this.isInFront()) return; // the login can end while the dialog is open
    // A dialog that closes without a choice also goes on, with false, and the shop type step
    // decides what follows.
    await this.shopTypeStep.openNextPage(!!address);
  }
}
