import { Component, Injector, ViewContainerRef, afterNextRender, computed, inject, signal } from '@angular/core';
import { MenuController } from '@ionic/angular/menu-controller';
import { NavController } from '@ionic/angular/nav-controller';
import { KIT } from '../../../components/kit.ts';
import { FirstPopups } from '../../../components/first-popups.ts';
import { SHARED } from '../../../components/shared.ts';
import type {
  CustomerSettings,
  DiallingCountry,
  LoginRequest,
  LoginResponseData,
  OtpModel,
} from '../../../records/account.ts';
import type { CustomerAddress } from '../../../records/location.ts';
import { SignInApi } from '../../../services/sign-in-api.ts';
import { DeliveryPlace } from '../../../services/delivery-place.service.ts';
import { EventsService } from '../../../services/events.service.ts';
import { ThemeService } from '../../../services/theme.service.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { Busy } from '../../../utility/busy.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { Dialogs } from '../../../utility/dialogs.ts';
import { ApiResultStatus, OtpType, UserRegistrationType } from '../../../utility/enums.ts';
import { inFront } from '../../../utility/in-front.ts';
import { ahead } from '../../../utility/late.ts';
import { Stack } from '../../../utility/stack.ts';
import { oneTimeCode } from '../one-time-code.ts';
import { ShopTypeStep } from '../shop-type-step.ts';
import { SignedInState } from '../signed-in-state.ts';
import {
  afterSignIn,
  diallingCode,
  missingFields,
  needsCode,
  needsPassword,
  presetCountry,
  withDiallingCode,
  withoutDiallingCode,
} from './sign-in-rules.ts';

@Component({
  selector: 'app-sign-in',
  templateUrl: './sign-in.page.html',
  styleUrl: './sign-in.page.css',
  imports: [KIT, SHARED],
})
export class SignInPage {
  private readonly api = inject(SignInApi);
  private readonly common = inject(CommonUtility);
  private readonly dialogs = inject(Dialogs);
  private readonly events = inject(EventsService);
  private readonly injector = inject(Injector);
  private readonly isInFront = inFront();
  private readonly navigation = inject(NavController);
  private readonly askForCode = oneTimeCode();
  private readonly place = inject(DeliveryPlace);
  private readonly popups = inject(FirstPopups);
  private readonly shopTypeStep = inject(ShopTypeStep);
  private readonly signedIn = inject(SignedInState);
  private readonly stack = inject(Stack);
  private readonly values = inject(AppVariables);
  private readonly view = inject(ViewContainerRef);

  protected readonly RegistrationType = UserRegistrationType;
  protected readonly picture = inject(ThemeService).GetImage('sign-in');

  /** Undefined until the server has said how customers sign in. */
  private readonly settings = signal<CustomerSettings | undefined>(undefined);
  protected readonly hasSettings = computed(() => !!this.settings());
  protected readonly customerSettings = computed<Partial<CustomerSettings>>(() => this.settings() ?? {});
  protected readonly needsPassword = computed(() => this.hasSettings() && needsPassword(this.customerSettings()));
  protected readonly registrationAvailableCountries = signal<DiallingCountry[]>([]);
  protected readonly country = signal<DiallingCountry | undefined>(undefined);
  protected readonly code = computed(() => diallingCode(this.country()));
  protected readonly isCountryFixed = !!this.values.selectedCountryId;
  private hasChosenCountry = false;

  // The first page of every customer: the framework's forms would add a tenth to what it loads.
  protected readonly userName = signal(this.values.username ?? '');
  protected readonly mobileNumber = signal('');
  protected readonly password = signal('');
  private readonly isPressed = signal(false);
  /** Nothing is called missing before the customer has tried to go on. */
  protected readonly missing = computed(() => {
    const [userName, mobileNumber, password] = [this.userName(), this.mobileNumber(), this.password()];
    return this.isPressed() ? missingFields(this.customerSettings(), { userName, mobileNumber, password }) : undefined;
  });

  protected readonly isDataLoaded = signal(false);
  protected readonly signingIn = new Busy();
  readonly isLoginReqSent = this.signingIn.on;

  constructor() {
    void inject(MenuController).enable(false, 'main-content');
  }

  async ionViewWillEnter(): Promise<void> {
    const { common, values } = this;
    common.readLocalPreference();
    common.getDirectionToChangeClass();
    void this.getLogin();
    if (values.isAccountDeleted) {
      values.isAccountDeleted = false;
      await this.authAlert(common.getLanguageResoureString('Account.Deleted.Confirmation.Note'));
    } else if (values.isLoggedIn) {
      await this.signingIn.run(() => this.redirectToLanguageSelect(common.stored('addressList') ?? []));
    }
  }

  /** Fetches how customers sign in here, and fills in what is known of this one. */
  protected async getLogin(): Promise<void> {
    const { common, values } = this;
    try {
      const found = await common.ask(this.api.getLoginData(), 'r');
      const storedId = common.stored('selectedCountryId');
      if (storedId) values.selectedCountryId = storedId;
      const countries = found.AvailableCountries.map(withDiallingCode);
      this.registrationAvailableCountries.set(countries);
      if (!this.hasChosenCountry) {
        const last = common.stored('CountryCode');
        this.country.set(presetCountry(countries, storedId, last && 'Value' in last ? last.Value : undefined));
      }
      this.prefillUserName(found.customerSettings);
      this.settings.set(found.customerSettings);
      void this.addSocialBlock(found.customerSettings);
    } catch (failure) {
      common.showFailure(failure);
    } finally {
      this.isDataLoaded.set(true);
    }
  }

  private async addSocialBlock(settings: CustomerSettings): Promise<void> {
    const { SocialSigninAppleEnabled, SocialSigninFacebookEnabled, SocialSigninGoogleEnabled } = settings;
    const isOffered = SocialSigninAppleEnabled || SocialSigninFacebookEnabled || SocialSigninGoogleEnabled;
    if (!isOffered || this.view.length) return;
    const { SocialBlockComponent } = await ahead(() => import('./social-block.component.ts'));
    const block = this.view.createComponent(SocialBlockComponent);
    block.setInput('settings', settings);
    block.instance.accepted.subscribe((reply) => void this.signingIn.run(() => this.welcomeBySocial(reply)));
  }

  private prefillUserName({ UserRegistrationType: type }: CustomerSettings): void {
    const { values } = this;
    if (Number(values.username ?? 0) === 0) values.username = null;
    const known = values.username ?? '';
    if (type === UserRegistrationType.Standard) this.userName.update((typed) => typed || known);
    if (type === UserRegistrationType.MobileNumber && !known.includes('@')) {
      this.mobileNumber.update((typed) => typed || known);
    }
  }

  protected async chooseCountry(): Promise<void> {
    const country = await this.dialogs.choose(
      this.registrationAvailableCountries().map((data) => ({ text: `${data.Text}`, data })),
      { cancel: this.common.getLanguageResoureString('Common.Cancel') },
    );
    if (country) {
      this.country.set(country);
      this.hasChosenCountry = true;
    }
  }

  /** The Continue button. */
  protected onLogin(event: Event): void {
    event.preventDefault();
    if (!this.settings()) {
      void this.signingIn.run(() => this.getLogin());
      return;
    }
    this.isPressed.set(true);
    if (Object.values(this.missing()!).some(Boolean)) {
      const form = event.target as HTMLFormElement;
      afterNextRender(() => form.querySelector<HTMLElement>('.wrong input')?.focus(), { injector: this.injector });
      return;
    }
    this.isPressed.set(false);
    const number = withoutDiallingCode(this.mobileNumber().trim(), this.code());
    void this.loginObject(number || this.userName(), this.password());
  }

  /** Signs in and goes on to where this customer belongs. */
  async loginObject(userName: string, password: string): Promise<void> {
    await this.signingIn.run(async () => {
      if (!this.settings()) await this.getLogin();
      if (!this.settings()) return;
      try {
        const request: LoginRequest = {
          Username: userName,
          CountryCode: this.code(),
          Password: password || undefined,
          PushPlayerId: this.common.storedText('OneSignalPushPlayerId'),
          CustomerRoleId: this.values.RoleId,
          VendorTypeId: this.values.VendorTypeId,
        };
        const accepted = await this.loginFromServer(request);
        if (accepted) await this.welcome(accepted);
      } catch (failure) {
        this.common.showFailure(failure, { first: ['LoginError', 'server_error'] });
      }
    });
  }

  /** The accepted sign-in; undefined when the customer has been told why there is none. */
  private async loginFromServer(request: LoginRequest): Promise<LoginResponseData | undefined> {
    const { common } = this;
    const { Status, r } = await common.ask(this.api.memberLogin(request));
    if (!this.isInFront()) return undefined; // nobody is signed in behind their back
    if (Status === ApiResultStatus.Success) {
      const reply = common.open(r);
      if (!reply) throw undefined;
      if (request.Otp) return reply;
      if (!reply.CustomerId) await this.getLogin(); // codes are asked for since this page opened
      if (needsCode(this.customerSettings())) return this.confirmByCode(request);
      if (!reply.CustomerId) throw undefined;
      return reply;
    }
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
      countryCode: this.code(),
    };
    const Otp = await this.askForCode(otpModel, this.customerSettings());
    return Otp === undefined ? undefined : this.loginFromServer({ ...request, Otp });
  }

  private async offerSignUp(userName: string): Promise<void> {
    const byMobile = this.customerSettings().UserRegistrationType === UserRegistrationType.MobileNumber;
    await this.navigation.navigateForward('/sign-up', {
      state: {
        backButton: false,
        loginDataModal: { Username: userName, CountryCode: this.country() },
        LoginWithMobile: byMobile,
      },
    });
  }

  /** The signed-in state begins; the customer's addresses say where it leads. */
  private async welcome(reply: LoginResponseData): Promise<void> {
    const { common } = this;
    const beginning = this.signedIn.begin(reply, this.country());
    common.forget('previousPagePath', 'previousPagePathProductId');
    const book = await common.ask(this.api.getAddressApi(), 'r').catch(() => undefined);
    await beginning;
    const addresses = book?.Addresses;
    if (!this.values.isLogin) return; // the login was withdrawn meanwhile
    if (addresses?.length) {
      common.keep('addressList', addresses);
      this.events.isAddressAvailableEvent(1);
    }
    if (this.isInFront()) await this.redirectToLanguageSelect(addresses);
  }

  private async welcomeBySocial(reply: LoginResponseData): Promise<void> {
    await this.signedIn.begin(reply, this.country());
    await this.redirectToLanguageSelect([]);
  }

  private async redirectToLanguageSelect(addresses: CustomerAddress[] | undefined): Promise<void> {
    const hasAddress = !!this.place.address();
    switch (afterSignIn(hasAddress, addresses?.length)) {
      case 'first page':
        return this.stack.finish(this.values.CustomerAppOnAppInitFirstPagePath);
      case 'choose address':
        return this.selectAddress();
      case 'find place':
        return this.stack.finish('/location-detection');
    }
  }

  /** Lets the customer choose a saved address, and goes on by the number of shop types. */
  private async selectAddress(): Promise<void> {
    const chosen = await this.popups.chooseAddress('signin', { showBackdrop: false, backdropDismiss: false });
    if (!this.values.isLogin || !this.isInFront()) return; // the login may have been withdrawn meanwhile
    await this.shopTypeStep.follow(!!chosen);
  }

  /** The Skip button: look around as a guest. */
  protected dashBoard(): void {
    const { common } = this;
    const hasPlace = !!(this.place.location() ?? this.place.address());
    if (!hasPlace) {
      const state = { isSkippBtn: true, fromSignInPageSkippBtn: true };
      void this.navigation.navigateForward('/location-detection', { state });
      return;
    }
    if (!this.values.isLogin) common.forget('addressList');
    common.redirectToInitialScreen();
  }

  protected forgetPassword(): void {
    const state = { customerSettings: JSON.stringify(this.customerSettings()) };
    void this.navigation.navigateForward('/forgot-password', { state });
  }

  protected signUp(): void {
    void this.navigation.navigateForward('sign-up', { state: { showBack: true } });
  }

  protected openTermsAndServices(PageKey: string, nameKey: string): void {
    const state = { PageKey, PageName: this.common.getLanguageResoureString(nameKey), showBack: true };
    void this.navigation.navigateForward('/about-terms-privacy', { state });
  }

  private async authAlert(message: string): Promise<void> {
    const buttons = [this.common.getLanguageResoureString('Common.OK')];
    await this.dialogs.ask({ message, cssClass: 'warning-alert', buttons });
  }

  protected typed(event: Event): string {
    return (event.target as HTMLInputElement).value;
  }
}
