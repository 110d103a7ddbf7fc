/*
 * Lets the customer choose a file as proof of payment, uploads it and hands the resulting picture
 * id to the surrounding form. The limits on size and type depend on whether the app runs on a
 * device or in a browser, and so does the way of uploading. Both ways end in `common.require`,
 * which yields the reply's `r` with the `PictureId`. The field's value changes only after the
 * upload has succeeded, so a failed attempt leaves an earlier proof in place.
 */
import { Component, inject, input, model } from '@angular/core';
import type { FormValueControl } from '@angular/forms/signals';
import { addIcons } from 'ionicons';
import { documentAttachOutline, swapHorizontal } from 'ionicons/icons';
import { from } from 'rxjs';
import { IONIC } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import { isOnDevice } from '../../../platform/device.ts';
import type { ChosenFile } from '../../../platform/files.ts';
import type { ReplyWith } from '../../../records/envelope.ts';
import type { AddEWalletMoneyModel } from '../../../records/wallet.ts';
import { FileService } from '../../../services/files/file.service.ts';
import { AppApiService } from '../../../services/server/app-api.service.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { Busy } from '../../../utility/busy.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { inFront } from '../../../utility/pages/in-front.ts';
import type { UploadedProof } from './top-up-rules.ts';

addIcons({ documentAttachOutline, swapHorizontal });

type ProofReply = ReplyWith<{ PictureId: number }>;

const bytesPerMegabyte = 1024 ** 2;
const defaultMaxMegabytes = 4;

/** A form field for the receipt of a bank transfer. The field gets its value once the file is uploaded. */
@Component({
  selector: 'app-payment-proof',
  template: `
    <button type="button" class="attach" (click)="uploadReciptImage()">
      <ion-icon name="document-attach-outline" aria-hidden="true" />
      <span>
        <bdi>{{ value()?.filename || ('common.fileuploader.upload' | labelname) }}</bdi>
      </span>
      @if (value()?.filename) {
        <ion-icon name="swap-horizontal" aria-hidden="true" />
      }
    </button>
    <p>
      <small>{{ 'Admin.Note.Note' | labelname }} {{ 'Member.AddMoney.FileuploadNote' | labelname }}</small>
    </p>
  `,
  imports: [IONIC, SHARED],
})
export class PaymentProofComponent implements FormValueControl<UploadedProof | null> {
  readonly value = model<UploadedProof | null>(null);
  /** The form as it is filled in now. On phones, it is uploaded together with the receipt. */
  readonly request = input<AddEWalletMoneyModel>();

  private readonly appApiService = inject(AppApiService);
  private readonly common = inject(CommonUtility);
  private readonly files = inject(FileService);
  private readonly isInFront = inFront();
  private readonly values = inject(AppVariables);
  private readonly uploading = new Busy();

  protected uploadReciptImage(): Promise<void> {
    return this.uploading.run(async () => {
      const { common, files } = this;
      const maxBytes = this.values.maxSizeAddMoneyBankReceipt;
      // The server's limit applies only in a browser: 2097152 bytes give 2 megabytes. On a device,
      // or if the limit is missing or 0, it is 4 megabytes.
      const maxMegabytes = isOnDevice() || !maxBytes ? defaultMaxMegabytes : maxBytes / bytesPerMegabyte;
      const acceptedExtensions = isOnDevice() ? ['jpg'] : ['jpg', 'png', 'pdf', 'docx'];
      const file = await files.choose({ accept: acceptedExtensions, maxMegabytes, title: 'Select.Receipt.Image' });
      // Each step depends on the one before: without a file, or if the page is no longer in front
      // after the choice, nothing is uploaded and `proof` is falsy.
      const proof = file && this.isInFront() && (await files.runUpload(() => this.upload(file)));
      if (!proof) return;
      // The server's reply has no file name, so the name of the chosen file is added for the
      // button. The value is kept even if the customer has left the page meanwhile. Only the
      // message below needs the page in front.
      this.value.set({ ...proof, filename: file.name });
      if (this.isInFront()) common.showSuccessToast(common.getLanguageResoureString('Receipt.uploaded.successfully'));
    });
  }

  private async upload(file: ChosenFile): Promise<{ PictureId: number }> {
    const { appApiService, common, files } = this;
    if (!isOnDevice()) {
      // In a browser the file is converted into a record and sent through the app's API, without
      // the form's values.
      return common.require(appApiService.uploadBankReceiptImageFromBrowser(await files.toUploadRecord(file)), 'r');
    }
    // On a device the form is serialized as it stands at this moment and sent encrypted beside the
    // file. Later edits aren't part of this upload.
    const fields = { reqbody: common.StringEncryption(JSON.stringify(this.request())) };
    const reply = files.upload<ProofReply>('EWallet', 'AddMoneyBankTransferProof', { ...file, fields });
    // `files.upload` returns a promise, which `from` turns into an observable, the kind of value
    // that `require` is given for service calls elsewhere.
    return common.require(from(reply), 'r');
  }
}
