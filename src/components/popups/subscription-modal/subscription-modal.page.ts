import { Component, input } from '@angular/core';
import { addIcons } from 'ionicons';
import { closeOutline } from 'ionicons/icons';
import { pageCloser } from '../../../utility/pages/page-closer.ts';
import { IONIC } from '../../kit.ts';
import { SHARED } from '../../shared.ts';

addIcons({ closeOutline });

/** Shows a text that the customer reads and closes. */
@Component({
  selector: 'app-subscription-modal',
  template: `
    <look-controls />
    <main class="message">
      <button class="tool" [attr.aria-label]="'close' | labelname" (click)="dismiss({ dismissed: true })">
        <ion-icon name="close-outline" aria-hidden="true" />
      </button>
      <h1>{{ Title() }}</h1>
    </main>
  `,
  styles: `
    main {
      margin-top: var(--ion-safe-area-top);
    }
    h1 {
      font: var(--text);
    }
  `,
  imports: [IONIC, SHARED],
})
export class SubscriptionModalPage {
  readonly Title = input('');

  protected readonly dismiss = pageCloser<{ dismissed: true }>();
}
