import { Service, inject } from '@angular/core';
import { download, downloadFolder, mayKeepFiles } from '../platform/downloads.ts';
import { dataAddress, fileSize, readFile } from '../platform/files.ts';
import { showFile } from '../platform/viewer.ts';
import type { BrowserFileUpload } from '../records/envelope.ts';
import type { ActionName, ControllerName } from '../utility/app-constant.ts';
import { AppVariables } from '../utility/app-variables.ts';
import { CommonUtility } from '../utility/common-utility.ts';
import { HttpMethod } from '../utility/enums.ts';
import { BaseApiProvider, readReply, type HttpFailure } from './base-api-provider.ts';
import { fileName, headerText, isAboveLimit } from './file-rules.ts';

/** A file on its way to the server, with the name and the type that the server is told. */
export interface Upload {
  path: string;
  name: string;
  type: string;
  /** The form field of the file. */
  key?: string;
  /** Further form fields. */
  fields?: Record<string, string>;
  /** Further headers, beside the login. */
  headers?: Record<string, string | number>;
}

/** Files of the device: their size, their way to the server, and the way of the server's files to the device. */
@Service()
export class FileService {
  private readonly baseApi = inject(BaseApiProvider);
  private readonly common = inject(CommonUtility);
  private readonly values = inject(AppVariables);

  /** Rejects with the text to show when the file is missing or too large. */
  async resolveFileAndGetSize(path: string, megabytes: number): Promise<{ nativePath: string }> {
    const size = await fileSize(path).catch(() => Promise.reject('Not able to resolve native path.'));
    if (isAboveLimit(size, megabytes)) return Promise.reject(`Maximum ${megabytes} MB can be uploaded`);
    return { nativePath: path };
  }

  /** The file as a "data:" address. */
  async generateBase64(path: string): Promise<string> {
    return dataAddress(await readFile(path));
  }

  // ---- to the server

  /**
   * Sends a file as multipart form data. It goes beside the server client: a failure says why, as the client's does, but
   * never signs the customer out.
   */
  async upload<Reply>(controller: ControllerName, action: ActionName, file: Upload): Promise<Reply> {
    const { path, name, type, key = 'file', fields = {}, headers = {} } = file;
    const body = new FormData();
    for (const [field, value] of Object.entries(fields)) body.append(field, value);
    body.append(key, new File([await readFile(path)], name, { type }));

    const all = Object.entries({ Authorization: `Basic ${this.values.loginToken}`, ...headers });
    const request = {
      method: 'POST',
      headers: all.map(([header, value]) => [header, headerText(String(value))] as [string, string]),
      body,
    };
    const reply = await fetch(this.baseApi.generateFullURL(HttpMethod.POST, controller, action), request);
    return readReply<Reply>(reply).catch(({ error }: HttpFailure) => Promise.reject(error));
  }

  uploadTicketFile(path: string, type: string, name: string) {
    type Reply = { c?: number | null; d?: string | null; e?: string | null };
    return this.upload<Reply>('Tickets', 'PostUploadAttachment', { path, name, type });
  }

  /**
   * The file that a browser's file input holds, ready to be posted. Undefined without one, and after saying so when it is
   * above the limit in bytes. The input is empty afterwards, so that the same file can be chosen again.
   */
  async chosenFile(
    input: HTMLInputElement,
    mostBytes: number | undefined,
    extension = ({ type }: File) => type,
  ): Promise<BrowserFileUpload | undefined> {
    const file = input.files?.[0];
    input.value = '';
    if (!file) return undefined;
    if (mostBytes !== undefined && file.size > mostBytes) {
      const text = this.common.getLanguageResoureString('shoppingcart.maximumuploadedfilesize.profile');
      this.common.showErrorToast(text.replace('{0}', String(mostBytes / 1024 / 1024)));
      return undefined;
    }
    const Base64 = await dataAddress(file);
    return Base64 ? { Base64, FileName: file.name, Extension: extension(file), Size: file.size } : undefined;
  }

  // ---- from the server

  /** Downloads a file of the server, after asking for permission where the phone wants that. */
  async getPermission(address: string): Promise<void> {
    if (await mayKeepFiles().catch(() => false)) await this.downloadFile(address);
    else this.common.hideLoading();
  }

  async downloadFile(address: string): Promise<void> {
    await this.downloadDocumentInDevice(address, await downloadFolder());
  }

  /** Says that the file is there; one that cannot be kept is at least shown. */
  async downloadDocumentInDevice(address: string, folder: string): Promise<void> {
    const { href } = new URL(address, location.href);
    try {
      await download(href, folder, fileName(address));
      this.common.hideLoading();
      this.common.dowloadComplete('', this.common.getLanguageResoureString('app.download.succes.message'));
    } catch {
      this.common.hideLoading();
      await showFile(href).catch(() => undefined);
    }
  }
}
