/*
 * Shows one picture in a modal, with a button that closes it.
 */
import { Component, inject, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { addIcons } from 'ionicons';
import { close } from 'ionicons/icons';
import { LabelnamePipe } from '../../pipes/labelname.pipe.ts';

addIcons({ close });

/**
 * `contain` fits the whole picture into the modal without cropping or distorting it. The button's
 * offset includes the safe area, which counts as 0px where Ionic doesn't set it.
 */
@Component({
  selector: 'app-photo-viewer',
  template: `
    <img [src]="pictureUrl()" alt="" />
    <button class="round" [attr.aria-label]="'close' | labelname" (click)="dismiss()">
      <ion-icon name="close" aria-hidden="true" />
    </button>
  `,
  styles: `
    :host {
      background: var(--ink);
      touch-action: pan-x pan-y pinch-zoom;
    }
    img {
      width: 100%;
      height: 100%;
      object-fit: contain;
    }
    .round {
      position: absolute;
      inset-block-start: calc(16px + var(--ion-safe-area-top, 0px));
      inset-inline-end: 16px;
    }
  `,
  imports: [IonIcon, LabelnamePipe],
})
export class PhotoViewerComponent {
  readonly pictureUrl = input('');

  /**
   * The modal around this component, so it can close itself without knowing who opened it.
   */
  private readonly overlay = inject(IonModalToken);

  protected dismiss(): void {
    void this.overlay.dismiss();
  }
}
