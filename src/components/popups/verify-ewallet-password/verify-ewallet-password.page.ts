import { Component, computed, signal } from '@angular/core';
import { form, minLength, required } from '@angular/forms/signals';
import { addIcons } from 'ionicons';
import { closeOutline } from 'ionicons/icons';
import { pageCloser } from '../../../utility/pages/page-closer.ts';
import { KIT } from '../../kit.ts';
import { SHARED } from '../../shared.ts';

addIcons({ closeOutline });

const minPasswordLength = 4;

/** Asks for the wallet's password. It only returns the typed text; the page that opened it checks the password. */
@Component({
  selector: 'app-verify-ewallet-password',
  templateUrl: './verify-ewallet-password.page.html',
  imports: [KIT, SHARED],
})
export class VerifyEwalletPasswordPage {
  protected readonly close = pageCloser<false | { password: string }>();

  protected readonly ewalletPassword = signal('');
  protected readonly form = form(
    this.ewalletPassword,
    (password) => {
      required(password);
      minLength(password, minPasswordLength);
    },
    { submission: { action: () => this.close({ password: this.ewalletPassword() }) } },
  );
  /** Disables the button to continue. */
  protected readonly iscontinuebtn = computed(() => this.form().invalid());

  ionViewWillEnter(): void {
    this.ewalletPassword.set('');
  }

  ionViewDidEnter(): void {
    this.form().focusBoundControl();
  }
}
