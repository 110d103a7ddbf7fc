/*
 * Shows the title that the opener passes in, with a picture above it if the type is success. The
 * button closes the page with `{ dismissed: true }`.
 */
import { Component, input } from '@angular/core';
import { addIcons } from 'ionicons';
import { closeOutline } from 'ionicons/icons';
import { ModalPopupTypeEnum } from '../../../common/enums.ts';
import { pageCloser } from '../../../utility/pages/page-closer.ts';
import { IONIC } from '../../kit.ts';
import { SHARED } from '../../shared.ts';

addIcons({ closeOutline });

/** Shows whether a coupon was accepted. */
@Component({
  selector: 'app-coupon-applied-success',
  template: `
    <main class="message">
      <button class="tool" [attr.aria-label]="'close' | labelname" (click)="close({ dismissed: true })">
        <ion-icon name="close-outline" aria-hidden="true" />
      </button>
      @if (ModalPopupType() === success) {
        <img class="picture" src="../assets/img/coupon-applied.png" width="840" height="525" alt="" />
      }
      <p>{{ Title() }}</p>
    </main>
  `,
  styles: `
    .picture {
      aspect-ratio: 8 / 5;
    }
  `,
  imports: [IONIC, SHARED],
})
export class CouponAppliedSuccessPage {
  /**
   * If this is left out, it is undefined and doesn't equal `success`, so the title appears without
   * the picture.
   */
  readonly ModalPopupType = input<ModalPopupTypeEnum>();
  readonly Title = input('');

  protected readonly success = ModalPopupTypeEnum.Success;
  protected readonly close = pageCloser<{ dismissed: true }>();
}
