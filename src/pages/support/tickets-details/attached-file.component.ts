/*
 * Shows an attached file as a button with its name and a matching icon. A click emits the URL and
 * leaves the opening or downloading to the parent.
 */
import { Component, computed, input, output } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { documentTextOutline, downloadOutline, imageOutline } from 'ionicons/icons';
import { LabelnamePipe } from '../../../components/pipes/labelname.pipe.ts';
import { fileName } from '../../../services/files/file-rules.ts';

addIcons({ documentTextOutline, downloadOutline, imageOutline });

@Component({
  selector: 'app-attached-file',
  template: `
    <button class="attach" (click)="opened.emit(url())">
      <ion-icon [name]="isPicture() ? 'image-outline' : 'document-text-outline'" aria-hidden="true" />
      <span>
        <bdi>{{ name() }}</bdi>
        <small>{{ 'Ticket.ContactForm.Attachment' | labelname }}</small>
      </span>
      <ion-icon name="download-outline" aria-hidden="true" />
    </button>
  `,
  imports: [IonIcon, LabelnamePipe],
})
export class AttachedFileComponent {
  readonly url = input.required<string>();
  readonly opened = output<string>(); // the URL of the file
  protected readonly name = computed(() => fileName(this.url()));
  /**
   * Looks at the end of the name, in upper or lower case: "scan.JPG" and "scan.jpeg" are pictures,
   * while "scan.png.pdf" is not.
   */
  protected readonly isPicture = computed(() => /\.(jpe?g|png)$/i.test(this.name()));
}
