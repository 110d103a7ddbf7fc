import { Component, computed, signal } from '@angular/core';
import { form, minLength, required } from '@angular/forms/signals';
import { addIcons } from 'ionicons';
import { closeOutline } from 'ionicons/icons';
import { pageCloser } from '../../../utility/pages/page-closer.ts';
import { IONIC } from '../../kit.ts';
import { SHARED } from '../../shared.ts';

addIcons({ closeOutline });

const minPasswordLength = 4;

/** Asks for the wallet's password, and returns it. The caller has to check it. */
@Component({
  selector: 'app-verify-ewallet-password',
  templateUrl: './verify-ewallet-password.page.html',
  imports: [IONIC, SHARED],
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
  /** True if the button to continue is disabled. */
  protected readonly iscontinuebtn = computed(() => this.form().invalid());

  ionViewWillEnter(): void {
    this.ewalletPassword.set('');
  }

  ionViewDidEnter(): void {
    this.form().focusBoundControl();
  }
}
