import { Component, computed, input } from '@angular/core';
import { addIcons } from 'ionicons';
import { closeOutline } from 'ionicons/icons';
import { ModalPopupTypeEnum } from '../../../common/enums.ts';
import { pageCloser } from '../../../utility/pages/page-closer.ts';
import { IONIC } from '../../kit.ts';
import { SHARED } from '../../shared.ts';

addIcons({ closeOutline });

@Component({
  selector: 'app-success-failure',
  template: `
    @if (picture(); as picture) {
      <main class="message">
        <button class="tool" [attr.aria-label]="'close' | labelname" (click)="close({ dismissed: true })">
          <ion-icon name="close-outline" aria-hidden="true" />
        </button>
        <img [src]="picture" width="40" height="40" alt="" />
        <p>{{ Title() }}</p>
      </main>
    }
  `,
  styles: `
    .tool,
    img {
      grid-area: 1 / 1;
    }
    img {
      margin-top: var(--s5);
    }
  `,
  imports: [IONIC, SHARED],
  host: { '(document:keydown.escape)': 'close({ dismissed: true })' },
})
export class SuccessFailurePage {
  readonly ModalPopupType = input<ModalPopupTypeEnum>();
  readonly Title = input('');

  protected readonly close = pageCloser<{ dismissed: true }>();
  protected readonly picture = computed(() => {
    switch (this.ModalPopupType()) {
      case ModalPopupTypeEnum.Success:
        return '../assets/success.png';
      case ModalPopupTypeEnum.Failure:
        return '../assets/error-icn.png';
      default:
        return undefined;
    }
  });

  /** Closes the page if it was opened by its URL, because then there is no result to show. */
  ionViewDidEnter(): void {
    if (!this.picture()) void this.close({ dismissed: true });
  }
}
