/*
 * Collects a password in a signal and hands it to the opener as the result of closing. Typing
 * updates the signal, which decides whether `submit` may close the page.
 */
import { Component, computed, signal, viewChild, type ElementRef } from '@angular/core';
import { addIcons } from 'ionicons';
import { closeOutline } from 'ionicons/icons';
import { closer } from '../../utility/closer.ts';
import { KIT } from '../kit.ts';
import { SHARED } from '../shared.ts';

addIcons({ closeOutline });

/**
 * With 3 characters `iscontinuebtn` is still true and blocks; with 4 it turns false.
 */
const fewestCharacters = 4;

/** Asks for the password of the wallet. It checks nothing: the page that opened it asks the server. */
@Component({
  selector: 'app-verify-ewallet-password',
  templateUrl: './verify-ewallet-password.page.html',
  imports: [KIT, SHARED],
})
export class VerifyEwalletPasswordPage {
  protected readonly close = closer<false | { password: string }>();
  private readonly field = viewChild<ElementRef<HTMLInputElement>>('field');

  protected readonly ewalletPassword = signal('');
  protected readonly passwordType = signal<'password' | 'text'>('password');
  /** Disables the button that goes on. */
  protected readonly iscontinuebtn = computed(() => this.ewalletPassword().length < fewestCharacters);

  /**
   * Empties the signal before the page appears, so an earlier entry isn't shown again.
   */
  ionViewWillEnter(): void {
    this.ewalletPassword.set('');
  }

  /**
   * Waits for the end of the transition, since the field has to be on the screen to take the
   * focus.
   */
  ionViewDidEnter(): void {
    this.field()?.nativeElement.focus();
  }

  protected typed(event: Event): void {
    this.ewalletPassword.set((event.target as HTMLInputElement).value);
  }

  protected showOrHide(): void {
    this.passwordType.update((type) => (type === 'text' ? 'password' : 'text'));
  }

  protected submit(event: Event): void {
    // Keeps the browser from sending the form itself, which would reload the application.
    event.preventDefault();
    if (!this.iscontinuebtn()) void this.close({ password: this.ewalletPassword() });
  }
}
