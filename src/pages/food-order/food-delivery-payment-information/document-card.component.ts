import { Component, ElementRef, computed, effect, inject, signal } from '@angular/core';
import { addIcons } from 'ionicons';
import { documentAttachOutline } from 'ionicons/icons';
import { firstValueFrom } from 'rxjs';
import { KIT } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import { onDevice } from '../../../platform/device.ts';
import { chooseFile } from '../../../platform/files.ts';
import type { DocumentUploadReply } from '../../../records/food-order.ts';
import { AppApiService } from '../../../services/app-api.service.ts';
import { CameraService } from '../../../services/camera.service.ts';
import { documentType, fileName } from '../../../services/file-rules.ts';
import { FileService, type Upload } from '../../../services/file.service.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { Busy } from '../../../utility/busy.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { Dialogs } from '../../../utility/dialogs.ts';
import { Checkout } from './checkout.ts';

addIcons({ documentAttachOutline });

const accepted = 'application/pdf,image/png,image/jpeg,application/zip';
const mostMegabytes = 4;
/** The server of the phone's road needs a moment until the document can be found. */
const settling = 2500;

/** A document that the shop asks for, such as a prescription. */
@Component({
  selector: 'app-document-card',
  templateUrl: './document-card.component.html',
  imports: [KIT, SHARED],
  host: { class: 'panel' },
})
export class DocumentCardComponent {
  private readonly appApiService = inject(AppApiService);
  private readonly cameraService = inject(CameraService);
  private readonly common = inject(CommonUtility);
  private readonly dialogs = inject(Dialogs);
  private readonly fileService = inject(FileService);
  private readonly values = inject(AppVariables);
  protected readonly checkout = inject(Checkout);

  protected readonly device = onDevice();
  protected readonly uploading = new Busy();
  protected readonly shopType = computed(() => this.checkout.shoppingCartModel()?.ShopType);
  /** Of the document that goes with the order. */
  protected readonly filename = signal('');

  constructor() {
    const card = inject<ElementRef<HTMLElement>>(ElementRef);
    effect(() => {
      // The button that places the order stays in view while this card may not.
      if (this.checkout.fileUploadRequiredError())
        card.nativeElement.scrollIntoView({ block: 'center', behavior: 'smooth' });
    });
  }

  protected async uploadReciptImage(): Promise<void> {
    const text = (key: string) => this.common.getLanguageResoureString(key);
    const choices = [
      { text: text('Choose.camera'), data: 'camera' as const },
      { text: text('choose.device'), data: 'device' as const },
    ];
    const source = await this.dialogs.choose(choices, {
      header: text('choose.selectFile'),
      cancel: text('Choose.cancel'),
    });
    const file = source && (await (source === 'camera' ? this.takePicture() : this.uploadDoc()));
    if (file) await this.send(file.name, () => this.fileTransferReceiptUpload(file));
  }

  private async takePicture(): Promise<Upload | undefined> {
    const path = await this.cameraService.getPicture('camera').catch(() => undefined);
    if (!path) return undefined;
    try {
      const { nativePath } = await this.fileService.resolveFileAndGetSize(path, mostMegabytes);
      return { path: nativePath, name: fileName(nativePath), type: 'image/jpeg' };
    } catch (reason) {
      this.common.showFailure(reason);
      return undefined;
    }
  }

  private async uploadDoc(): Promise<Upload | undefined> {
    const file = await chooseFile(accepted);
    return file && { path: file.uri, name: file.name, type: file.mediaType };
  }

  private async fileTransferReceiptUpload(file: Upload): Promise<DocumentUploadReply> {
    const reply = await this.fileService.upload<DocumentUploadReply>('FoodDeliveryCheckout', 'UploadCheckoutDocument', {
      ...file,
      fields: { reqbody: this.common.StringEncryption(JSON.stringify(this.checkout.shoppingCartModel())) },
      headers: { Receipt: file.path, 'Content-Disposition': 'form-data' },
    });
    await new Promise((resolve) => setTimeout(resolve, settling));
    return reply;
  }

  protected async onFileChange(event: Event): Promise<void> {
    const input = event.target as HTMLInputElement;
    const file = await this.fileService.chosenFile(input, this.values.maxSizeInBytes, documentType);
    if (!file) return;
    await this.send(file.FileName, () => firstValueFrom(this.appApiService.uploadPrescriptionImageFromBrowser(file)));
  }

  /** Only a document that has arrived replaces the one before. */
  private send(name: string, upload: () => Promise<DocumentUploadReply>): Promise<void> {
    return this.uploading.run(async () => {
      const { checkout, common } = this;
      common.showLoading(common.getLanguageResoureString('ticket.response.uploading'));
      try {
        const { d, ErrorMessage, s, SuccessMessage } = await upload();
        if (s !== 'Success' || !d) return common.showErrorToast(ErrorMessage || common.failureText(undefined));
        checkout.CheckoutFileUrl.set(d);
        checkout.fileUploadRequiredError.set(0);
        this.filename.set(name);
        common.showSuccessToast(SuccessMessage ?? '');
      } catch (failure) {
        common.showFailure(failure);
      } finally {
        common.hideLoading();
      }
    });
  }
}
