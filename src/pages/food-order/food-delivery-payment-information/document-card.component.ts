/*
 * Lets the customer choose a file, uploads it and stores the resulting address in the shared
 * `Checkout`. `upload` controls the whole course and judges the reply, while `send` picks the way
 * of transport: a record from a browser, a form upload from a device. The card remembers the
 * address together with the file's own name, so that it can show the name the customer knows.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { addIcons } from 'ionicons';
import { documentAttachOutline } from 'ionicons/icons';
import { firstValueFrom } from 'rxjs';
import { IONIC } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import { scrollWhenMissing } from '../../../components/widgets/payment/scroll-when-missing.ts';
import { isOnDevice } from '../../../platform/device.ts';
import type { ChosenFile } from '../../../platform/files.ts';
import type { DocumentUploadReply } from '../../../records/food-order.ts';
import { documentMediaType, fileName } from '../../../services/files/file-rules.ts';
import { FileService } from '../../../services/files/file.service.ts';
import { AppApiService } from '../../../services/server/app-api.service.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { Busy } from '../../../utility/busy.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { inFront } from '../../../utility/pages/in-front.ts';
import { Checkout } from './checkout.ts';

addIcons({ documentAttachOutline });

/** After an upload from a phone, the server needs this long until the document can be read. */
const storageDelayMs = 2500;
/**
 * The types for the browser; `upload` adds zip on a device.
 */
const acceptedFileTypes = ['jpg', 'png', 'pdf'];

/** Uploads a document for the order, such as a prescription. Some shop types require one. */
@Component({
  selector: 'app-document-card',
  templateUrl: './document-card.component.html',
  imports: [IONIC, SHARED],
  host: { class: 'panel' },
})
export class DocumentCardComponent {
  private readonly appApiService = inject(AppApiService);
  private readonly common = inject(CommonUtility);
  private readonly files = inject(FileService);
  private readonly isInFront = inFront();
  private readonly values = inject(AppVariables);
  protected readonly checkout = inject(Checkout);

  protected readonly uploading = new Busy();
  protected readonly shopType = computed(() => this.checkout.shoppingCartModel()?.ShopType);
  /** The file uploaded on this page, with the name that it has on the customer's device. */
  private readonly uploadedFile = signal({ url: '', name: '' });
  /**
   * A document that wasn't uploaded through this card, such as one remembered in the draft, gets
   * its name from its address instead.
   */
  protected readonly filename = computed(() => {
    const url = this.checkout.CheckoutFileUrl();
    return url === this.uploadedFile().url ? this.uploadedFile().name : fileName(url);
  });

  constructor() {
    scrollWhenMissing('document');
  }

  protected upload(): Promise<void> {
    return this.uploading.run(async () => {
      const { checkout, common, files, values } = this;
      // Converts bytes to megabytes, so 5242880 becomes 5. A limit of 0 or an unset one is passed
      // on undivided.
      const maxMegabytes = values.maxSizeInBytes && values.maxSizeInBytes / 1024 ** 2;
      const accept = isOnDevice() ? [...acceptedFileTypes, 'zip'] : acceptedFileTypes;
      const file = await files.choose({ accept, maxMegabytes, title: 'choose.selectFile' });
      // Without a chosen file `reply` stays empty too, and the method ends without a message.
      const reply = file && (await files.runUpload(() => this.send(file)));
      if (!reply) return;
      const { d, ErrorMessage, s, SuccessMessage } = reply;
      // A reply counts as a success if it also brings the document's address in `d`. Otherwise an
      // earlier document stays in place.
      if (s !== 'Success' || !d) return common.showErrorToast(ErrorMessage || common.failureText(undefined));
      checkout.CheckoutFileUrl.set(d);
      // Takes back the error that `fileUploadRequiredError` derives from this signal.
      checkout.missing.set(undefined);
      // Address and name are set together, because `filename` uses the name as long as the address
      // still matches.
      this.uploadedFile.set({ url: d, name: file.name });
      // The customer may have gone to another page during the upload. The document is stored all
      // the same, but the message is left out.
      if (this.isInFront()) common.showSuccessToast(SuccessMessage ?? '');
    });
  }

  private async send(file: ChosenFile): Promise<DocumentUploadReply> {
    const { appApiService, checkout, common, files } = this;
    if (!isOnDevice()) {
      const record = await files.toUploadRecord(file, documentMediaType(file));
      return firstValueFrom(appApiService.uploadPrescriptionImageFromBrowser(record));
    }
    // The device upload carries the loaded cart along as an encrypted form field; the browser's
    // record is built from the file alone.
    const fields = { reqbody: common.StringEncryption(JSON.stringify(checkout.shoppingCartModel())) };
    const controllerAndAction = ['FoodDeliveryCheckout', 'UploadCheckoutDocument'] as const;
    const reply = await files.upload<DocumentUploadReply>(...controllerAndAction, { ...file, fields });
    // The wait is part of the upload, so the address reaches the checkout after the delay has
    // passed.
    await new Promise((resolve) => setTimeout(resolve, storageDelayMs));
    return reply;
  }
}
