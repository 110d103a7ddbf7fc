import { Service, inject } from '@angular/core';
import type { ActionName, ControllerName } from '../../common/app-constant.ts';
import { HttpMethod } from '../../common/enums.ts';
import { isOnDevice } from '../../platform/device.ts';
import { download, prepareDownloadFolder } from '../../platform/downloads.ts';
import { toDataUrl, fileSize, readFile, type ChosenFile } from '../../platform/files.ts';
import { anySignal, timeoutsMs } from '../../platform/request.ts';
import { videoThumbnail } from '../../platform/video-thumbnail.ts';
import { showFile } from '../../platform/viewer.ts';
import type { BrowserFileUpload } from '../../records/envelope.ts';
import { AppVariables } from '../../utility/app-variables.ts';
import { toConnectionError } from '../../utility/asking/failures.ts';
import { CommonUtility } from '../../utility/common-utility.ts';
import { DevicePermissions } from '../device-permissions.ts';
import { BaseApiProvider, readReply, type HttpFailure } from '../server/base-api-provider.ts';
import { CameraService } from './camera.service.ts';
import { fileName, encodeHeader, isAboveExactLimit, isAboveLimit, isAccepted } from './file-rules.ts';
import { FileSource, type FileRequirements } from './file-source.ts';

/** The headers that an upload can have besides `Authorization`. From phones, the server accepts no others (CORS). */
type UploadHeader = 'CustomerId' | 'fileName' | 'FileUrl' | 'Id' | 'PictureId' | 'tempParentOrderNo' | 'videoThumbnail';

export interface Upload extends ChosenFile {
  /** The name of the form field that contains the file. */
  key?: string;
  fields?: Record<string, string>;
  /** Further headers. `upload()` itself adds `Authorization`. */
  headers?: Partial<Record<UploadHeader, string | number>>;
}

@Service()
export class FileService {
  private readonly baseApi = inject(BaseApiProvider);
  private readonly camera = inject(CameraService);
  private readonly common = inject(CommonUtility);
  private readonly permissions = inject(DevicePermissions);
  private readonly fileSource = inject(FileSource);
  private readonly values = inject(AppVariables);
  /** Aborted when the customer cancels the upload that is running. */
  private uploadSignal = new AbortController().signal;

  /**
   * Lets the customer choose a file. If it is too large or has a wrong type, a message says so, and the result is
   * undefined. Call this directly from a click: browsers open their file dialog only then.
   */
  async choose(requirements: FileRequirements): Promise<ChosenFile | undefined> {
    return this.checkFile(await this.fileSource.choose(requirements), requirements);
  }

  /** Like `choose()`, but for a page that has already asked the customer for the source: "camera" or "gallery". */
  async takePicture(source: string, requirements: FileRequirements): Promise<ChosenFile | undefined> {
    return this.checkFile(
      await this.fileSource.getPictureFile(this.camera.getPicture(source), requirements.maxMegabytes),
      requirements,
    );
  }

  private async checkFile(
    file: ChosenFile | undefined,
    requirements: FileRequirements,
  ): Promise<ChosenFile | undefined> {
    const { accept, isLimitExact, maxMegabytes = Infinity } = requirements;
    const { common } = this;
    if (!file) return undefined;
    if (!isAccepted(file, accept)) {
      const text = common.getLanguageResoureString('file.wrongkind');
      common.showErrorToast(text.replace('{0}', accept.join(', ').toUpperCase()));
      return undefined;
    }
    try {
      const sizeCheck = isOnDevice() && !isLimitExact ? isAboveLimit : isAboveExactLimit;
      const { nativePath: path } = await this.resolveFileAndGetSize(file.path, maxMegabytes, sizeCheck);
      return { ...file, path };
    } catch (reason) {
      common.showFailure(reason);
      return undefined;
    }
  }

  /** Returns the path of a file that exists and isn't too large. Otherwise it rejects with the text to show. */
  async resolveFileAndGetSize(
    path: string,
    megabytes: number,
    isTooLarge = isAboveLimit,
  ): Promise<{ nativePath: string }> {
    const text = (key: string) => this.common.getLanguageResoureString(key);
    const size = await fileSize(path).catch(() => Promise.reject(text('file.unsent')));
    if (isTooLarge(size, megabytes))
      throw text('shoppingcart.maximumuploadedfilesize.profile').replace('{0}', `${+megabytes.toFixed(1)}`);
    return { nativePath: path };
  }

  /** Returns a small picture from a video, as a "data:" URL. */
  async createThumbnail(path: string): Promise<string> {
    return videoThumbnail(await readFile(path)).catch(() =>
      Promise.reject(this.common.getLanguageResoureString('The video could not be read.')),
    );
  }

  // ---- uploads

  /**
   * Uploads a file as multipart form data. Unlike other requests, an upload doesn't open the sign-in page if the server
   * has ended the login.
   */
  async upload<Reply>(controller: ControllerName, action: ActionName, file: Upload): Promise<Reply> {
    const { path, name, type, key = 'file', fields = {}, headers = {} } = file;
    const body = new FormData();
    for (const [field, value] of Object.entries(fields)) body.append(field, value);
    body.append(key, new File([await readFile(path)], name, { type }));

    const allHeaders = Object.entries({ Authorization: `Basic ${this.values.loginToken}`, ...headers });
    const request = {
      method: 'POST',
      headers: allHeaders.map(([header, value]) => [header, encodeHeader(String(value))] as [string, string]),
      body,
      signal: anySignal(AbortSignal.timeout(timeoutsMs.file), this.uploadSignal),
    };
    const url = this.baseApi.generateFullURL(HttpMethod.POST, controller, action);
    const reply = await fetch(url, request).catch((failure: unknown) => Promise.reject(toConnectionError(failure)));
    return readReply<Reply>(reply).catch(({ error }: HttpFailure) => Promise.reject(error));
  }

  uploadTicketFile(path: string, type: string, name: string) {
    type Reply = { c?: number | null; d?: string | null; e?: string | null };
    return this.upload<Reply>('Tickets', 'PostUploadAttachment', { path, name, type });
  }

  /** Converts a file to a record that contains it as a "data:" URL. Browsers send such records in JSON requests. */
  async toUploadRecord({ name: FileName, path, type }: ChosenFile, Extension = type): Promise<BrowserFileUpload> {
    const file = await readFile(path);
    return { Base64: await toDataUrl(file), FileName, Extension, Size: file.size };
  }

  /**
   * Runs an upload, and shows a message until it has ended. Returns undefined if the upload fails, after showing the
   * reason, or if the customer cancels it by going back. `label` is the key of the message.
   */
  async runUpload<Reply>(send: () => Promise<Reply>, label = 'ticket.response.uploading'): Promise<Reply | undefined> {
    const { common } = this;
    const uploadSignal = (this.uploadSignal = common.showLoading(common.getLanguageResoureString(label)));
    const cancellation = new Promise<void>((resolve) => uploadSignal.addEventListener('abort', () => resolve()));
    try {
      const reply = await Promise.race([send(), cancellation]);
      if (uploadSignal.aborted) return undefined;
      if (!reply) throw undefined; // an empty reply doesn't confirm the upload
      return reply;
    } catch (failure) {
      common.showFailure(failure, { fallbackLabel: 'file.unsent' });
      return undefined;
    } finally {
      common.hideLoading();
    }
  }

  // ---- downloads

  /** Downloads a file, after asking for permission on phones that need it. */
  async getPermission(url: string): Promise<void> {
    if (await this.permissions.requestFileAccess()) await this.downloadFile(url);
    else this.common.hideLoading();
  }

  async downloadFile(url: string): Promise<void> {
    await this.downloadDocumentInDevice(url, await prepareDownloadFolder());
  }

  /**
   * Downloads a file into a folder and says when it is saved. If that fails, the file is opened instead: on phones by
   * `download()`, in browsers by this method.
   */
  async downloadDocumentInDevice(url: string, folder: string): Promise<void> {
    const { href } = new URL(url, location.href);
    try {
      const savedPath = await download(href, folder, fileName(url));
      this.common.hideLoading();
      if (savedPath)
        this.common.dowloadComplete('', this.common.getLanguageResoureString('app.download.succes.message'));
    } catch (failure) {
      this.common.hideLoading();
      if (isOnDevice()) this.common.showFailure(failure, { fallbackLabel: 'download.failed' });
      else await showFile(href).catch(() => undefined);
    }
  }
}
