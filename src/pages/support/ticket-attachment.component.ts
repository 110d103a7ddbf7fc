/*
 * Lets a file be picked, uploads it at once and hands its id to the parent through the
 * attachmentID model. The file name is shown while the upload still runs, and the id follows when
 * it has succeeded. If the upload yields no id, the former name returns, so that name and id keep
 * describing the same file. The whole sequence runs inside `uploading`, which also disables the
 * button. Device and browser differ in accepted extensions, size limit and way of uploading.
 */
import { Component, inject, model, signal } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { cloudUploadOutline, documentTextOutline, swapHorizontal } from 'ionicons/icons';
import { from } from 'rxjs';
import { LabelnamePipe } from '../../components/pipes/labelname.pipe.ts';
import { isOnDevice } from '../../platform/device.ts';
import type { ChosenFile } from '../../platform/files.ts';
import { FileService } from '../../services/files/file.service.ts';
import { AppApiService } from '../../services/server/app-api.service.ts';
import { AppVariables } from '../../utility/app-variables.ts';
import { Busy } from '../../utility/busy.ts';
import { CommonUtility } from '../../utility/common-utility.ts';
import { inFront } from '../../utility/pages/in-front.ts';

addIcons({ cloudUploadOutline, documentTextOutline, swapHorizontal });

/**
 * Applies on a device; in the browser the limit comes from maxSizeInBytes.
 */
const maxMegabytesOnPhone = 15;
const documentExtensions = ['doc', 'xls', 'xlsx', 'pdf', 'txt'];
/**
 * Worked out once, when the module is loaded. Pictures and docx are accepted on a device but not
 * in the browser.
 */
const acceptedExtensions = isOnDevice() ? [...documentExtensions, 'docx', 'jpg', 'jpeg', 'png'] : documentExtensions;

/** Lets the customer add one file to a ticket or a reply. The file is uploaded as soon as it is chosen. */
@Component({
  selector: 'app-ticket-attachment',
  template: `
    <button type="button" class="attach" [disabled]="uploading.isRunning()" (click)="chooseFile()">
      <ion-icon [name]="fileName() ? 'document-text-outline' : 'cloud-upload-outline'" aria-hidden="true" />
      @if (fileName(); as name) {
        <span>
          <bdi>{{ name }}</bdi>
          <small>{{ 'common.fileuploader.upload' | labelname }}</small>
        </span>
        <ion-icon name="swap-horizontal" aria-hidden="true" />
      } @else {
        <span>
          {{ 'common.fileuploader.upload' | labelname }}
          <small>{{ 'admin.orders.ordernotes.fields.download.link.no' | labelname }}</small>
        </span>
      }
    </button>
  `,
  imports: [IonIcon, LabelnamePipe],
})
export class TicketAttachmentComponent {
  /** The id of the uploaded file; 0 if there is none. */
  readonly attachmentID = model(0);

  private readonly appApiService = inject(AppApiService);
  private readonly common = inject(CommonUtility);
  private readonly files = inject(FileService);
  private readonly isInFront = inFront();
  private readonly values = inject(AppVariables);
  protected readonly uploading = new Busy();
  protected readonly fileName = signal('');

  protected chooseFile(): Promise<void> {
    return this.uploading.run(async () => {
      const { maxSizeInBytes } = this.values;
      // The setting is in bytes and the limit in megabytes: 5242880 becomes 5. A setting of 0 or
      // undefined is passed on undivided.
      const maxMegabytes = isOnDevice() ? maxMegabytesOnPhone : maxSizeInBytes && maxSizeInBytes / 1024 ** 2;
      const file = await this.files.choose({ accept: acceptedExtensions, maxMegabytes });
      // Stops if no file was chosen or if the page is no longer in front after the wait. Name and
      // id then stay untouched.
      if (!file || !this.isInFront()) return;
      const previousName = this.fileName();
      this.fileName.set(file.name);
      const id = await this.files.runUpload(() => this.upload(file));
      // The id is replaced only after a successful upload, so a failed second file leaves the
      // first one attached.
      if (id) this.attachmentID.set(id);
      else this.fileName.set(previousName);
    });
  }

  private async upload(file: ChosenFile): Promise<number> {
    const { appApiService, common, files } = this;
    // On a device the file is handed over by its path; in the browser it is first turned into an
    // upload record.
    const { c } = isOnDevice()
      ? await common.ask(from(files.uploadTicketFile(file.path, file.type, file.name)))
      : await common.ask(appApiService.uploadTicketImageFromBrowser(await files.toUploadRecord(file)));
    // A missing or zero id counts as a failure, because 0 stands for no file in attachmentID.
    // Nothing is given as the reason.
    if (!c) throw undefined;
    return c;
  }
}
