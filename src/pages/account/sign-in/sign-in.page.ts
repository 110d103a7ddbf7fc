/*
 * Shows the sign-in form and passes the customer's input to SignInFlow, while SignInOptions
 * supplies the settings and the country. The component provides both itself, so each instance of
 * the page has its own settings and busy state. Entering the page starts the loading; once the
 * settings arrive, an effect fills in the last user name and adds the social block. Submitting
 * checks the required fields, removes the dialling code and starts the login.
 */
import {
  Component,
  Injector,
  ViewContainerRef,
  afterNextRender,
  computed,
  effect,
  inject,
  signal,
  untracked,
} from '@angular/core';
import { Router } from '@angular/router';
import { MenuController } from '@ionic/angular/menu-controller';
import { NavController } from '@ionic/angular/nav-controller';
import { UserRegistrationType } from '../../../common/enums.ts';
import { IONIC } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import { DeliveryPlace } from '../../../services/place/delivery-place.service.ts';
import { ThemeService } from '../../../services/start/theme.service.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { Dialogs } from '../../../utility/messages/dialogs.ts';
import { loadInBackground } from '../../../utility/pages/load-code.ts';
import { missingFields, needsPassword, withoutDiallingCode } from './sign-in-rules.ts';
import { SignInOptions } from './sign-in-options.ts';
import { SignInFlow } from './sign-in-flow.ts';

@Component({
  selector: 'app-sign-in',
  templateUrl: './sign-in.page.html',
  styleUrl: './sign-in.page.css',
  imports: [IONIC, SHARED],
  providers: [SignInFlow, SignInOptions],
})
export class SignInPage {
  private readonly common = inject(CommonUtility);
  private readonly dialogs = inject(Dialogs);
  private readonly injector = inject(Injector);
  private readonly navigation = inject(NavController);
  private readonly place = inject(DeliveryPlace);
  private readonly signInFlow = inject(SignInFlow);
  protected readonly options = inject(SignInOptions);
  private readonly values = inject(AppVariables);
  private readonly view = inject(ViewContainerRef);

  /** The label key of the reason, if the server has ended the login. */
  protected readonly logoutReason = inject(Router).currentNavigation()?.extras.state?.['why'] as string | undefined;
  protected readonly RegistrationType = UserRegistrationType;
  protected readonly picture = inject(ThemeService).GetImage('sign-in');
  protected readonly isLoginReqSent = this.signInFlow.isLoginReqSent;
  /**
   * Read once, when the page is created. An id that getLogin puts into values later doesn't change
   * it.
   */
  protected readonly isCountryFixed = !!this.values.selectedCountryId;
  /**
   * Without the first condition this would be true before the settings arrive, because
   * needsPassword gives true for an empty object.
   */
  protected readonly needsPassword = computed(
    () => this.options.hasSettings() && needsPassword(this.options.customerSettings()),
  );

  // This page is often the first one. It doesn't use Angular's forms, which would make its download 10% larger.
  protected readonly userName = signal(this.values.username ?? '');
  protected readonly mobileNumber = signal('');
  protected readonly password = signal('');
  private readonly hasTriedToSignIn = signal(false);
  /** Says which required fields are empty. It is undefined until the customer has tried to sign in. */
  protected readonly emptyFields = computed(() => {
    const form = { userName: this.userName(), mobileNumber: this.mobileNumber(), password: this.password() };
    return this.hasTriedToSignIn() ? missingFields(this.options.customerSettings(), form) : undefined;
  });

  constructor() {
    void inject(MenuController).enable(false, 'main-content');
    effect(() => {
      if (!this.options.hasSettings()) return;
      this.options.customerSettings(); // read here so that this runs again when the settings are loaded again
      // Only the settings should start this effect again. untracked keeps signals that are read
      // inside the two calls from becoming further triggers.
      untracked(() => {
        this.prefillUserName();
        void this.addSocialBlock();
      });
    });
  }

  async ionViewWillEnter(): Promise<void> {
    const { common, values } = this;
    common.readLocalPreference();
    common.getDirectionToChangeClass();
    // Not awaited, so that neither the note about a deleted account nor a stored login has to wait
    // for the server.
    void this.options.getLogin();
    if (values.isAccountDeleted) {
      // Cleared before the dialog opens, so that the note appears once.
      values.isAccountDeleted = false;
      await this.authAlert(common.getLanguageResoureString('Account.Deleted.Confirmation.Note'));
    } else if (values.isLoggedIn) {
      await this.signInFlow.continueWithStoredLogin();
    }
  }

  private async addSocialBlock(): Promise<void> {
    const settings = this.options.customerSettings();
    const { SocialSigninAppleEnabled, SocialSigninFacebookEnabled, SocialSigninGoogleEnabled } = settings;
    const isOffered = SocialSigninAppleEnabled || SocialSigninFacebookEnabled || SocialSigninGoogleEnabled;
    // The effect runs again after each reload of the settings, so a block that is already in the
    // container must not be added again.
    if (!isOffered || this.view.length) return;
    // Loaded on demand, which keeps the block out of the page's first download if no network is
    // enabled.
    const { SocialBlockComponent } = await loadInBackground(() => import('./social-block.component.ts'));
    const block = this.view.createComponent(SocialBlockComponent);
    block.setInput('settings', settings);
    // The block is created in code, so no template can bind its output. Angular ends the
    // subscription when the block is destroyed.
    block.instance.signedIn.subscribe((reply) => void this.signInFlow.continueAfterSocialLogin(reply));
  }

  private prefillUserName(): void {
    const { values } = this;
    const type = this.options.customerSettings().UserRegistrationType;
    // Number gives 0 for "", "0" and a missing name, so these count as no name. A name with
    // letters gives NaN and is kept.
    if (Number(values.username ?? 0) === 0) values.username = null;
    const lastUserName = values.username ?? '';
    // Text that the customer has typed while the settings were loading wins over the stored name.
    if (type === UserRegistrationType.Standard) this.userName.update((typed) => typed || lastUserName);
    // A stored name with "@" is an email address and would be wrong in the number field.
    if (type === UserRegistrationType.MobileNumber && !lastUserName.includes('@')) {
      this.mobileNumber.update((typed) => typed || lastUserName);
    }
  }

  protected async chooseCountry(): Promise<void> {
    const country = await this.dialogs.choose(
      this.options.registrationAvailableCountries().map((data) => ({ text: `${data.Text}`, data })),
      { cancel: this.common.getLanguageResoureString('Common.Cancel') },
    );
    if (country) this.options.choose(country);
  }

  protected onLogin(event: Event): void {
    event.preventDefault();
    // Without settings it isn't known which fields are required. This tap only loads them, and the
    // customer has to tap again to sign in.
    if (!this.options.hasSettings()) return void this.signInFlow.reloadSettings();
    this.hasTriedToSignIn.set(true);
    // emptyFields is undefined until hasTriedToSignIn is true, so the flag has to be set before
    // this line.
    if (Object.values(this.emptyFields()!).some(Boolean)) {
      const form = event.target as HTMLFormElement;
      // The fields are marked as wrong only when the template has taken in the new emptyFields, so
      // the focus waits for the next render. The injector is passed because an event handler has
      // no injection context.
      afterNextRender(() => form.querySelector<HTMLElement>('.wrong input')?.focus(), { injector: this.injector });
      return;
    }
    this.hasTriedToSignIn.set(false);
    // With the code "805", both "+805 1234" and "00805 1234" become "1234", while "1234" stays as
    // it is.
    const number = withoutDiallingCode(this.mobileNumber().trim(), this.options.code());
    // An empty number falls back to the user name, so one argument serves both kinds of
    // registration.
    void this.signInFlow.loginObject(number || this.userName(), this.password());
  }

  /** Called by the Skip button: the customer continues as a guest. */
  protected dashBoard(): void {
    const { common } = this;
    const hasPlace = !!this.place.current();
    // A guest needs a place first; the initial screen opens only if there is one.
    if (!hasPlace) {
      const state = { isSkippBtn: true, fromSignInPageSkippBtn: true };
      void this.navigation.navigateForward('/location-detection', { state });
      return;
    }
    // Without a login, a list of saved addresses from an earlier customer must not stay behind.
    if (!this.values.isLogin) common.forget('addressList');
    common.redirectToInitialScreen();
  }

  protected forgetPassword(): void {
    // The settings travel as JSON text, so the page that opens has to parse them.
    const state = { customerSettings: JSON.stringify(this.options.customerSettings()) };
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

  protected typedText(event: Event): string {
    return (event.target as HTMLInputElement).value;
  }
}
