/*
 * Shows a centred spinner with a spoken label, and picks its outer margin by where the app runs
 * and what the caller asks for.
 */
import { Component, input } from '@angular/core';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { LabelnamePipe } from '../pipes/labelname.pipe.ts';
import { onDevice } from '../../platform/device.ts';

@Component({
  selector: 'app-custom-loader',
  template: `<ion-spinner name="crescent" [attr.aria-label]="'Common.Loading' | labelname" />`,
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
  imports: [IonSpinner, LabelnamePipe],
  host: { '[class.browser]': '!device', '[class.flush]': 'removeTopMargin()' },
})
export class CustomLoaderComponent {
  /**
   * Wins over the browser margin when both classes are set, because `.flush` comes later in the
   * styles with equal weight.
   */
  readonly removeTopMargin = input(false);
  protected readonly device = onDevice();
}
