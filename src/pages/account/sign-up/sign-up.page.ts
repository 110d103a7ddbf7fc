/*
 * Shows the sign-up form, fills it from the server's record and from what earlier pages passed on,
 * and hands the result to Registration. The constructor starts getSignupData, which can register
 * an Apple customer at once and otherwise fills the form. A submission first has to pass
 * signUpRules; submitRegistrationData then compares the values with initialValues to see whether
 * the country was changed. The rules, the country list and the submission all read the same
 * registrationData.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { disabled, form, type TreeValidationResult } from '@angular/forms/signals';
import { MenuController } from '@ionic/angular/menu-controller';
import { addIcons } from 'ionicons';
import { arrowBack } from 'ionicons/icons';
import { IONIC } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import type { DiallingCountry, RegistrationData, SocialLoginModel } from '../../../records/account.ts';
import type { SelectListItem } from '../../../records/envelope.ts';
import { AccountApi } from '../../../services/server/account-api.ts';
import { ThemeService } from '../../../services/start/theme.service.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { Loading } from '../../../utility/lists/loading.ts';
import { Dialogs } from '../../../utility/messages/dialogs.ts';
import { pageCloser } from '../../../utility/pages/page-closer.ts';
import { loadNow } from '../../../utility/pages/load-code.ts';
import { navigationState } from '../../../utility/pages/navigation-state.ts';
import { Today } from '../../../utility/texts/today.ts';
import { earliestBirthday, latestBirthday } from '../birthday.ts';
import { genders } from '../genders.ts';
import { withDiallingCode } from '../sign-in/sign-in-rules.ts';
import { Registration } from './registration.ts';
import { initialSignUp, fillRecord, emptySignUp, signUpRules, type Prefill } from './sign-up-form.ts';

addIcons({ arrowBack });

/**
 * What the previous page hands over through the navigation. Each part is optional, and
 * findKnownValues copes with none of them being there.
 */
interface SignUpState {
  loginDataModal?: { Username: string; CountryCode?: DiallingCountry };
  /** True if the user name is a phone number. */
  LoginWithMobile?: boolean;
  /** The invitation link, which contains the referral code. It can be in quotation marks. */
  ref?: string;
  socialLoginData?: SocialLoginModel;
}

@Component({
  selector: 'app-sign-up',
  templateUrl: './sign-up.page.html',
  imports: [IONIC, SHARED],
  providers: [Registration],
})
export class SignUpPage {
  private readonly accountApi = inject(AccountApi);
  private readonly common = inject(CommonUtility);
  private readonly dialogs = inject(Dialogs);
  protected readonly goBack = pageCloser('/sign-in');
  private readonly registration = inject(Registration);
  private readonly values = inject(AppVariables);
  private readonly state = navigationState<SignUpState>();

  protected readonly picture = inject(ThemeService).GetImage('sign-up');
  protected readonly placeholders = Array.from({ length: 8 });
  protected readonly earliestBirthday = earliestBirthday;
  private readonly today = inject(Today).day;
  protected readonly maxDOB = computed(() => latestBirthday(this.values.MinimumYearsForDOB, this.today()));
  protected readonly genders = genders((key) => this.common.getLanguageResoureString(key));
  protected readonly diallingCode = (country: SelectListItem) => withDiallingCode(country).CountryCode;

  /** The server's record, with the settings of the form and its values; undefined until it has loaded. */
  protected readonly registrationData = signal<RegistrationData | undefined>(undefined);
  protected readonly countries = computed(() => this.registrationData()?.AvailableCountries ?? []);
  protected readonly loading = new Loading();

  /**
   * The values that the form was filled with. Submission compares the country with them and passes
   * on their email address, so they must stay as they are while the customer types.
   */
  private initialValues = emptySignUp;
  protected readonly form = form(
    signal(emptySignUp),
    (path) => {
      // Until the record has loaded, the empty object makes the rules hide every field but the
      // first name.
      const record = () => this.registrationData() ?? {};
      signUpRules(path, record, (key) => this.common.getLanguageResoureString(key));
      // The country can't be changed here if the app already holds a selected one.
      disabled(path.country, { when: () => !!this.values.selectedCountryId });
      // A referral code that the server has marked as valid is locked.
      disabled(path.ReferralCode, { when: () => !!this.registrationData()?.IsValidReferralCode });
    },
    { submission: { action: () => this.submitRegistrationData() } },
  );

  constructor() {
    void inject(MenuController).enable(false, 'main-content');
    // Field initializers run before the constructor's body, so the form and the loading state
    // already exist when the request starts.
    void this.getSignupData();
  }

  ionViewWillEnter(): void {
    this.common.getDirectionToChangeClass();
  }

  /**
   * A social account takes precedence over the entries from the sign-in page. Those fill either
   * the phone number with its country or the email address, depending on LoginWithMobile.
   */
  private findKnownValues(): Prefill {
    const { loginDataModal: signInData, LoginWithMobile, ref = '', socialLoginData: social } = this.state() ?? {};
    // The quotation marks are removed first, so that they can't become part of the code.
    const ReferralCode = this.common.getParameterByName('referralCode', ref.replaceAll('"', ''));
    if (social) return { ReferralCode, Email: social.emailAddress };
    if (!signInData) return { ReferralCode };
    const { CountryCode, Username } = signInData;
    return {
      ReferralCode,
      ...(LoginWithMobile ? { country: CountryCode?.Value, Phone: Username } : { Email: Username }),
    };
  }

  protected getSignupData(): Promise<void> {
    const prefill = this.findKnownValues();
    return this.loading.run(async () => {
      const record = await this.common.require(this.accountApi.getRegistrationData(prefill.ReferralCode ?? ''), 'r');
      const social = this.state()?.socialLoginData;
      // Only an Apple sign-in is tried without the form. If it succeeds, Registration takes care
      // of the next page and the form is left unfilled. If it fails, the same record fills the
      // form for the customer to complete.
      if (social?.fromAppleSignIn && (await this.registration.autoSignUp(record, social))) return;
      this.initialValues = initialSignUp(record, prefill, this.common.stored('selectedCountryId'));
      this.registrationData.set(record);
      // Replaces all values at once, including a first name typed before the record came.
      this.form().value.set(this.initialValues);
    });
  }

  /**
   * Returning undefined ends the submission without an error. A returned object puts its message
   * on the field in fieldTree.
   */
  private async submitRegistrationData(): Promise<TreeValidationResult> {
    const { initialValues, form } = this;
    const { isPrivacyAccepted } = form;
    // The form calls this method only when all other fields are valid, so a missing consent is reported last.
    if (!isPrivacyAccepted().hidden() && !isPrivacyAccepted().value()) {
      const message = 'Account.Fields.AcceptPrivacyPolicy.Required';
      return { kind: 'required', message, fieldTree: isPrivacyAccepted };
    }
    const formValues = form().value();
    // A country counts as chosen only if it differs from the preselected one: going from '1' to
    // '2' counts, going back to '1' afterwards doesn't.
    const record = fillRecord(this.registrationData()!, formValues, formValues.country !== initialValues.country);
    // An email address that was there from the start makes Registration prefer it to the phone
    // number as the user name.
    const isReferralCodeAccepted = await this.registration.saveRegistration(record, initialValues.Email);
    // This doesn't prove that the customer is registered: it is also true after a cancelled
    // one-time code and after a failure that Registration has dealt with itself.
    if (isReferralCodeAccepted) return undefined;
    return { kind: 'unknown', message: 'account.error.invalidreferralcode', fieldTree: form.ReferralCode };
  }

  /**
   * The dialog's code is in a dynamic import, so it is not part of the code that the page itself
   * needs to start.
   */
  protected async readPrivacyPolicy(): Promise<void> {
    const component = loadNow(
      async () => (await import('./signupprivacy-policy.component.ts')).SignupprivacyPolicyComponent,
    );
    const pageTitle = this.common.getLanguageResoureString('Account.Privay.Policy');
    await this.dialogs.open(component, { pageTitle }, { cssClass: 'view-privacy' });
  }
}
