/*
 * Centres a spinner with space around it, and moves it further down when the application isn't
 * running on a device.
 */
import { Component, input } from '@angular/core';
import { isOnDevice } from '../../../platform/device.ts';
import { ButtonSpinnerComponent } from '../button-spinner/button-spinner.component.ts';

@Component({
  selector: 'app-custom-loader',
  template: `<app-button-spinner />`,
  styles: `
    :host {
      display: grid;
      place-items: center;
      margin-block: var(--s6);
      color: var(--accent-text);
    }
    :host(.browser) {
      margin-top: 20vh;
    }
    :host(.flush) {
      margin: 0;
    }
  `,
  imports: [ButtonSpinnerComponent],
  host: { '[class.browser]': '!isOnDevice', '[class.flush]': 'removeTopMargin()' },
})
export class CustomLoaderComponent {
  /**
   * Wins over the browser's larger margin too, because `.flush` follows `.browser` in the styles
   * with equal specificity.
   */
  readonly removeTopMargin = input(false);
  protected readonly isOnDevice = isOnDevice();
}
