/*
 * Carries a login through its stages: load the terms if they are missing, send the request, repeat
 * it with a one-time code if needed, begin the signed-in state and choose the next page.
 * loginFromServer and confirmByCode call each other for the code, and the second pass ends at the
 * check of Otp. A social login and a stored login skip the request and enter at the choice of the
 * page. The shared Busy spans whole runs, including the dialogs that are awaited in them.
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
import { oneTimeCode } from '../one-time-code.ts';
import { ShopTypeStep } from '../shop-type-step.ts';
import { SignedInState } from '../signed-in-state.ts';
import { afterSignIn, needsCode } from './sign-in-rules.ts';
import { SignInTerms } from './sign-in-terms.ts';

/** Signs a customer in and goes on with them: to an address, a kind of shop and the first page. */
@Injectable()
export class SigningIn {
  private readonly api = inject(SignInApi);
  private readonly askForCode = oneTimeCode();
  private readonly common = inject(CommonUtility);
  private readonly events = inject(EventsService);
  private readonly isInFront = inFront();
  private readonly navigation = inject(NavController);
  private readonly place = inject(DeliveryPlace);
  private readonly popups = inject(FirstPopups);
  private readonly shopTypeStep = inject(ShopTypeStep);
  private readonly signedIn = inject(SignedInState);
  private readonly stack = inject(Stack);
  private readonly terms = inject(SignInTerms);
  private readonly values = inject(AppVariables);

  private readonly busy = new Busy();
  readonly isLoginReqSent = this.busy.on;

  /** Asks once more how customers sign in. */
  prepare(): Promise<void> {
    return this.busy.run(() => this.terms.getLogin());
  }

  async loginObject(userName: string, password: string): Promise<void> {
    const { common, terms, values } = this;
    await this.busy.run(async () => {
      // getLogin doesn't reject when loading fails, so hasSettings is read a second time to find
      // out. Without terms, no request is sent.
      if (!terms.hasSettings()) await terms.getLogin();
      if (!terms.hasSettings()) return;
      try {
        await common.saveOneSignalId();
        // Built after the push id has been saved, since it reads that id from the store. An empty
        // password is sent as undefined.
        const request: LoginRequest = {
          Username: userName,
          CountryCode: terms.code(),
          Password: password || undefined,
          PushPlayerId: common.storedText('OneSignalPushPlayerId'),
          CustomerRoleId: values.RoleId,
          VendorTypeId: values.VendorTypeId,
        };
        const accepted = await this.loginFromServer(request);
        // Nothing is accepted if the customer has left the page, entered no code or been sent to
        // the sign-up form. The run then simply ends.
        if (accepted) await this.welcome(accepted);
      } catch (failure) {
        // Failures of the request and of the steps in welcome both end up here, as does the bare
        // undefined thrown for a reply without content.
        common.showFailure(failure, { first: ['LoginError', 'server_error'] });
      }
    });
  }

  /** The accepted sign-in; undefined when the customer has been told why there is none. */
  private async loginFromServer(request: LoginRequest): Promise<LoginResponseData | undefined> {
    const { common, terms } = this;
    const { Status, r } = await common.ask(this.api.memberLogin(request));
    if (!this.isInFront()) return undefined; // nobody is signed in behind their back
    if (Status === ApiResultStatus.Success) {
      const reply = common.open(r);
      if (!reply) throw undefined;
      // Ends the second pass. The terms still ask for a code at this point, so going on would open
      // the code dialog again.
      if (request.Otp) return reply;
      if (!reply.CustomerId) await terms.getLogin(); // codes are asked for since this page opened
      // Has to come before the check of CustomerId, since a missing customer is expected while a
      // code is due. OtpEnabled without PasswordEnabled is enough to ask for one; with
      // PasswordEnabled, SignInOtpEnabled is needed as well.
      if (needsCode(terms.customerSettings())) return this.confirmByCode(request);
      if (!reply.CustomerId) throw undefined;
      return reply;
    }
    // Any status besides Success and Fail is taken as an unknown customer, who gets a warning and
    // then the sign-up form.
    if (Status !== ApiResultStatus.Fail) {
      common.showWarningToast(common.getLanguageResoureString('Account.Login.WrongCredentials.CustomerNotExist'));
      await this.offerSignUp(request.Username);
    }
    return undefined;
  }

  /** Has a code sent, and signs in a second time with what the customer typed. */
  private async confirmByCode(request: LoginRequest): Promise<LoginResponseData | undefined> {
    const otpModel: OtpModel = {
      email: request.Username,
      mobileNumber: request.Username,
      otpType: OtpType.Login,
      countryCode: this.terms.code(),
    };
    const Otp = await this.askForCode(otpModel, this.terms.customerSettings());
    // Goes through loginFromServer again, so the second reply passes the same checks of page and
    // status as the first.
    return Otp === undefined ? undefined : this.loginFromServer({ ...request, Otp });
  }

  private async offerSignUp(userName: string): Promise<void> {
    const byMobile = this.terms.customerSettings().UserRegistrationType === UserRegistrationType.MobileNumber;
    // The state carries the whole country record, whereas the login request has only its dialling
    // code.
    await this.navigation.navigateForward('/sign-up', {
      state: {
        backButton: false,
        loginDataModal: { Username: userName, CountryCode: this.terms.country() },
        LoginWithMobile: byMobile,
      },
    });
  }

  /** The signed-in state begins; the customer's addresses say where it leads. */
  private async welcome(reply: LoginResponseData): Promise<void> {
    const { common } = this;
    // Starts the signed-in state without waiting, so that the address request runs at the same
    // time. Both have to finish before isLogin is checked.
    const beginning = this.signedIn.begin(reply, this.terms.country());
    common.forget('previousPagePath', 'previousPagePathProductId');
    // A failure here is swallowed on purpose: the customer is signed in even without an address
    // book. The missing count then leads to the address dialog, not to the search for a place.
    const book = await common.ask(this.api.getAddressApi(), 'r').catch(() => undefined);
    await beginning;
    const addresses = book?.Addresses;
    if (!this.values.isLogin) return; // the login was withdrawn meanwhile
    // An empty list is neither kept nor announced.
    if (addresses?.length) {
      common.keep('addressList', addresses);
      this.events.isAddressAvailableEvent(1);
    }
    // Leaving the page stops only the navigation; the login and the addresses stay.
    if (this.isInFront()) await this.redirectToLanguageSelect(addresses);
  }

  welcomeBySocial(reply: LoginResponseData): Promise<void> {
    return this.busy.run(async () => {
      await this.signedIn.begin(reply, this.terms.country());
      // No address book is loaded on this path. The count 0 gives 'find place', or 'first page' if
      // a delivery address is set.
      await this.redirectToLanguageSelect([]);
    });
  }

  /** For somebody who has signed in before. */
  goOn(): Promise<void> {
    // A missing list is turned into an empty one, because undefined would mean that loading had
    // failed and would open the address dialog.
    return this.busy.run(() => this.redirectToLanguageSelect(this.common.stored('addressList') ?? []));
  }

  private async redirectToLanguageSelect(addresses: CustomerAddress[] | undefined): Promise<void> {
    const hasAddress = !!this.place.address();
    // A delivery address goes before the count: with one set, even three saved addresses give
    // 'first page'. Without it, three give 'choose address' and none gives 'find place'.
    switch (afterSignIn(hasAddress, addresses?.length)) {
      case 'first page':
        return this.stack.replacePage(this.values.CustomerAppOnAppInitFirstPagePath);
      case 'choose address':
        return this.selectAddress();
      case 'find place':
        return this.stack.replacePage('/location-detection');
    }
  }

  /** Lets the customer choose a saved address, and goes on by the number of shop types. */
  private async selectAddress(): Promise<void> {
    const chosen = await this.popups.chooseAddress('signin', { showBackdrop: false, backdropDismiss: false });
    if (!this.values.isLogin || !this.isInFront()) return; // the login may have been withdrawn meanwhile
    // Closing the dialog without an address is passed on as false and doesn't end the sign-in.
    await this.shopTypeStep.follow(!!chosen);
  }
}
