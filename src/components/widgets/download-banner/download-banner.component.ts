/*
 * Draws the state of the `FileDownload` that its parent passes in and keeps none of its own. The
 * banner is visible while `showDownloadContent` is true and `isAllowDissmis` is false, so the
 * close button hides it without cancelling a running download. Both buttons call back into the
 * same object, whose signals then update the template.
 */
import { Component, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { closeOutline, documentTextOutline } from 'ionicons/icons';
import { LabelnamePipe } from '../../pipes/labelname.pipe.ts';
import type { FileDownload } from './file-download.ts';

// `ion-icon` finds an icon by its registered name: `closeOutline` becomes `close-outline` in the
// template.
addIcons({ closeOutline, documentTextOutline });

@Component({
  selector: 'app-download-banner',
  template: `
    @let file = download();
    @if (file.showDownloadContent() && !file.isAllowDissmis()) {
      <div class="banner" role="status">
        <ion-icon name="document-text-outline" aria-hidden="true" />
        <span [class.dotted]="!file.downloadComplete()">{{ file.messageText() | labelname }}</span>
        <button class="link" (click)="file.openInvoice()">{{ 'enums.tickets.ticketstatus.open' | labelname }}</button>
        <button class="tool" [attr.aria-label]="'close' | labelname" (click)="file.dissmisToast()">
          <ion-icon name="close-outline" aria-hidden="true" />
        </button>
      </div>
    }
  `,
  styleUrl: './download-banner.component.css',
  imports: [IonIcon, LabelnamePipe],
})
export class DownloadBannerComponent {
  readonly download = input.required<FileDownload>();
}
