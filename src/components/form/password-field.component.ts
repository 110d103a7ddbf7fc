import { Component, computed, input, model, signal, viewChild, type ElementRef } from '@angular/core';
import type { FormValueControl } from '@angular/forms/signals';
import { LabelnamePipe } from '../pipes/labelname.pipe.ts';
import { IconComponent } from '../widgets/icon/icon.component.ts';

/**
 * A password field with a button that shows the password. Content of the element, such as an icon, is shown before the
 * typed text.
 */
@Component({
  selector: 'app-password-field',
  template: `
    <div class="field">
      <ng-content />
      <input
        #passwordInput
        autocapitalize="off"
        spellcheck="false"
        [type]="passwordType()"
        [autocomplete]="autocomplete()"
        [placeholder]="label() | labelname"
        [attr.aria-label]="label() | labelname"
        [value]="value()"
        (input)="value.set(passwordInput.value)"
      />
      <button
        type="button"
        class="tool"
        [attr.aria-label]="'name.showpassword' | labelname"
        [attr.aria-pressed]="isShown()"
        (click)="passwordChange()"
      >
        <svg [icon]="isShown() ? 'eye' : 'eye-off'"></svg>
      </button>
    </div>
  `,
  imports: [IconComponent, LabelnamePipe],
})
export class PasswordFieldComponent implements FormValueControl<string> {
  readonly value = model('');
  /**
   * "current-password" and "new-password" let the browser fill in or suggest a password. "off" is for the wallet's
   * password: the browser shouldn't store it, as other people could use the same browser.
   */
  readonly autocomplete = input<'current-password' | 'new-password' | 'off'>('off');
  /** The key of the label that is shown while the field is empty. Screen readers read it, too. */
  readonly label = input('');

  private readonly passwordInput = viewChild.required<ElementRef<HTMLInputElement>>('passwordInput');
  protected readonly passwordType = signal<'password' | 'text'>('password');
  protected readonly isShown = computed(() => this.passwordType() === 'text');

  protected passwordChange(): void {
    this.passwordType.set(this.isShown() ? 'password' : 'text');
  }

  focus(options?: FocusOptions): void {
    this.passwordInput().nativeElement.focus(options);
  }
}
