/*
 * Signs a customer in through a social network and reports the result to whoever created the
 * block. One button starts with Google at once; the other opens a sheet to pick a network and then
 * takes the same path through signInWith. That method gets the account, looks for a matching
 * customer, and either emits the reply or opens the sign-up form. Storing the login is left to the
 * listener of signedIn.
 */
import { Component, inject, input, output } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { addIcons } from 'ionicons';
import { ellipsisHorizontal } from 'ionicons/icons';
import { DefaultMessageList } from '../../../common/app-constant.ts';
import { IONIC } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import { isOnAndroid, isOnDevice } from '../../../platform/device.ts';
import { askForAccount, type SocialNetwork } from '../../../platform/social-accounts.ts';
import type { CustomerSettings, LoginResponseData } from '../../../records/account.ts';
import { Busy } from '../../../utility/busy.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { Dialogs } from '../../../utility/messages/dialogs.ts';
import { inFront } from '../../../utility/pages/in-front.ts';
import { toSocialLogin } from '../social-account.ts';
import { SocialCustomers } from '../social-customers.ts';
import { SocialSignInPage, type SocialChoice } from '../social-sign-in/social-sign-in.page.ts';

// Ionicons finds an icon by name only after it has been registered. The template's
// "ellipsis-horizontal" is the same icon in kebab case.
addIcons({ ellipsisHorizontal });

const noEmailMessage = [
  'Social Sign-in failed. We did not receive the following from your Social Account:',
  '1. Name',
  '2. Email ID,',
  'Would you like to manualy sign-up?',
].join('\n');

/** The buttons to sign in with a social account. CSS hides them, because this way to sign in isn't offered yet. */
@Component({
  selector: 'app-social-block',
  template: `
    <p>{{ 'FoodDelivery.Or' | labelname }}</p>
    @if (settings().SocialSigninGoogleEnabled) {
      <ion-button fill="outline" [disabled]="signingIn.isRunning()" (click)="signInWith('google')">
        <img slot="start" src="../assets/img/google-img.png" alt="" />
        {{ 'Continue.with.Google' | labelname }}
      </ion-button>
    }
    @if (settings().SocialSigninFacebookEnabled || settings().iOSSocialSigninAppleEnabled) {
      <ion-button fill="outline" [disabled]="signingIn.isRunning()" (click)="openSocialSign()">
        <ion-icon slot="icon-only" name="ellipsis-horizontal" [attr.aria-label]="'name.menu' | labelname" />
      </ion-button>
    }
  `,
  styles: ':host { display: none; }',
  imports: [IONIC, SHARED],
})
export class SocialBlockComponent {
  /**
   * A required input throws if it is read before it is set, so code that creates the block has to
   * call setInput before the first rendering.
   */
  readonly settings = input.required<Partial<CustomerSettings>>();
  /** Emitted when the social account belongs to a customer. */
  readonly signedIn = output<LoginResponseData>();

  private readonly socialCustomers = inject(SocialCustomers);
  private readonly common = inject(CommonUtility);
  private readonly dialogs = inject(Dialogs);
  private readonly isInFront = inFront();
  private readonly navigation = inject(NavController);
  protected readonly signingIn = new Busy();

  protected async openSocialSign(): Promise<void> {
    // Breakpoints are fractions of the full height. The sheet starts at 0.3 on a device other than
    // Android and at 0.15 elsewhere; Ionic needs the starting value to be in the list.
    const [breakpoints, initialBreakpoint] = [
      [0, 0.15, 0.25, 0.3, 0.5, 0.75],
      isOnDevice() && !isOnAndroid() ? 0.3 : 0.15,
    ];
    const modalOptions = {
      breakpoints,
      initialBreakpoint,
      handle: false,
      backdropDismiss: false,
      cssClass: 'social-sign-in',
    };
    const choice = await this.dialogs.open<SocialChoice>(SocialSignInPage, {}, modalOptions);
    // The key tells the networks apart: a choice with 'facebook' means Facebook, and any other
    // choice means Apple. Closing the sheet without a choice does nothing.
    if (choice) await this.signInWith('facebook' in choice ? 'facebook' : 'apple');
  }

  protected signInWith(network: SocialNetwork): Promise<void> {
    // Both buttons are disabled while this runs, so a second tap can't start another sign-in.
    return this.signingIn.run(async () => {
      const account = await askForAccount(network).catch(() => undefined);
      if (!account || !this.isInFront()) return; // no account was chosen, or the customer has left the page
      if (!account.id) return this.common.showErrorToast(DefaultMessageList.SomethingwentWrong);
      // Stops before the search for a customer. For the other networks, a missing email address
      // doesn't end the sign-in here.
      if (network === 'apple' && !account.email) return this.offerSignUp();
      const socialLoginData = toSocialLogin(network, account);
      const reply = await this.socialCustomers.findCustomer(socialLoginData.uniqueId, socialLoginData.emailAddress);
      // Checked again after the search, or the sign-up form could open over a page the customer
      // has since moved to.
      if (!this.isInFront()) return;
      // A reply that is neither 'unknown' nor a login leaves the customer on this page.
      if (reply === 'unknown') this.signUp({ socialLoginData, loginWithSocialLogin: true });
      else if (reply) this.signedIn.emit(reply);
    });
  }

  /** Offers the sign-up form, because Apple hasn't sent the customer's email address. */
  private async offerSignUp(): Promise<void> {
    const buttons = [
      { text: 'cancel', role: 'cancel' },
      { text: 'Continue', role: 'continue' },
    ];
    // Signing up by hand starts with an empty state, so no social login is attached to the new
    // form.
    if ((await this.dialogs.ask({ message: noEmailMessage, buttons })) === 'continue') this.signUp({});
  }

  private signUp(state: object): void {
    // showBack comes after the spread, so it is true whatever the given state holds.
    void this.navigation.navigateForward('sign-up', { state: { ...state, showBack: true } });
  }
}
