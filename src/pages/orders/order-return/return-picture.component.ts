/*
 * Lets the customer attach a picture to a return. A click on the button runs `selectImage`, which
 * asks for a file, uploads it and then writes the guid from the reply, together with the file
 * name, into `value`. The surrounding form binds to `value`, and the button shows its file name,
 * or the upload text while it is null. Each early exit comes before that write, so a cancelled
 * choice or a failed upload leaves an earlier picture in place.
 */
import { Component, inject, input, model } from '@angular/core';
import type { FormValueControl } from '@angular/forms/signals';
import { addIcons } from 'ionicons';
import { imageOutline, swapHorizontal } from 'ionicons/icons';
import { from } from 'rxjs';
import { ApiResultStatus } from '../../../common/enums.ts';
import { IONIC } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import type { ReturnRequestPictureReply } from '../../../records/orders.ts';
import { FileService } from '../../../services/files/file.service.ts';
import { Busy } from '../../../utility/busy.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { inFront } from '../../../utility/pages/in-front.ts';
import type { ReturnPicture } from './return-form.ts';

addIcons({ imageOutline, swapHorizontal });

/**
 * A limit of 5242880 bytes gives 5242880 / 1048576 = 5 megabytes.
 */
const bytesPerMegabyte = 1024 ** 2;

/** A form field for a picture of the returned goods. The field gets its value once the picture is uploaded. */
@Component({
  selector: 'app-return-picture',
  template: `
    <button type="button" class="attach" [disabled]="disabled()" (click)="selectImage()">
      <ion-icon name="image-outline" aria-hidden="true" />
      <span>
        <bdi>{{ value()?.fileName || ('common.fileuploader.upload' | labelname) }}</bdi>
      </span>
      @if (value()) {
        <ion-icon name="swap-horizontal" aria-hidden="true" />
      }
    </button>
  `,
  imports: [IONIC, SHARED],
})
export class ReturnPictureComponent implements FormValueControl<ReturnPicture | null> {
  readonly value = model<ReturnPicture | null>(null);
  readonly disabled = input(false);
  readonly maxBytes = input.required<number>();

  private readonly common = inject(CommonUtility);
  private readonly files = inject(FileService);
  private readonly isInFront = inFront();
  private readonly uploading = new Busy();

  protected selectImage(): Promise<void> {
    return this.uploading.run(async () => {
      const { common, files } = this;
      const maxMegabytes = this.maxBytes() / bytesPerMegabyte;
      const fileRules = { accept: ['jpg'], isLimitExact: true, maxMegabytes, title: 'account.fields.image' } as const;
      const file = await files.choose(fileRules);
      if (!file) return;
      // The type comes after the spread, so it replaces whatever type the chosen file brings
      // along.
      const picture = { ...file, type: 'image/jpeg', headers: { fileName: file.name } };
      const endpoint = ['ReturnRequest', 'UploadFileReturnRequest'] as const;
      const send = () => from(files.upload<ReturnRequestPictureReply>(...endpoint, picture));
      const reply = await files.runUpload(() =>
        common.askByStatus(send(), (status) => status === ApiResultStatus.Success),
      );
      if (!reply) return;
      // A reply can be accepted by its status and still lack the guid. The return request refers
      // to the picture by guid, so this counts as a failure and `value` stays as it was.
      if (!reply.l) return common.showFailure(undefined, { fallbackLabel: 'file.unsent' });
      this.value.set({ guid: reply.l, fileName: file.name });
      // The value is set even if the customer has moved on during the upload; just the toast
      // depends on the page being in front.
      if (this.isInFront()) common.showSuccessToast(reply.r ?? '');
    });
  }
}
