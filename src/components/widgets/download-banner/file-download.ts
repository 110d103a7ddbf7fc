import { inject, signal } from '@angular/core';
import type { Observable } from 'rxjs';
import { isOnDevice } from '../../../platform/device.ts';
import { download, prepareDownloadFolder } from '../../../platform/downloads.ts';
import { toHttpUrl } from '../../../platform/links.ts';
import { showFile, showStoredFile } from '../../../platform/viewer.ts';
import { openWindowEarly } from '../../../platform/windows.ts';
import type { ReplyWith } from '../../../records/envelope.ts';
import { fileName } from '../../../services/files/file-rules.ts';
import { DevicePermissions } from '../../../services/device-permissions.ts';
import { Busy } from '../../../utility/busy.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { inFront } from '../../../utility/pages/in-front.ts';

/**
 * Shows a file from the server. A browser opens the file in a new window. A phone downloads it, and
 * `app-download-banner` shows the progress and a button to open it.
 */
export class FileDownload {
  private readonly common = inject(CommonUtility);
  private readonly isInFront = inFront();
  private readonly permissions = inject(DevicePermissions);
  /** The path of the downloaded file on the phone; undefined until the download has finished. */
  private savedPath?: string;

  /** Busy while `fetchInvoice` is running. */
  readonly fetching = new Busy();
  /** The URL of the file that was requested last. */
  readonly downloadPath = signal('');
  readonly showDownloadContent = signal(false);
  readonly isAllowDissmis = signal(false); // true after the banner was closed
  readonly downloadComplete = signal(false);
  readonly messageText = signal('');

  async fetch(url: string): Promise<void> {
    const fileUrl = toHttpUrl(url, location.href);
    if (!fileUrl) return this.common.showFailure(undefined);
    this.downloadPath.set(fileUrl);
    await (isOnDevice() ? this.getPermission(fileUrl) : showFile(fileUrl));
  }

  /** Shows an order's invoice. The server's reply contains the encrypted URL of the invoice. */
  fetchInvoice(request: Observable<ReplyWith<string>>): Promise<void> {
    const findUrl = async () => {
      const { r } = await this.common.ask(request);
      const url = r && toHttpUrl(this.common.StringDecryption(r), location.href);
      return url || Promise.reject();
    };
    return this.fetching.run(async () => {
      try {
        if (!isOnDevice()) {
          await openWindowEarly(this.common.getLanguageResoureString('Downloading'), findUrl);
          return;
        }
        const url = await findUrl();
        if (this.isInFront()) await this.fetch(url);
      } catch (failure) {
        if (this.isInFront()) this.common.alertFailure(failure);
      }
    });
  }

  /** Downloads the file if the customer allows the application to store files. */
  private async getPermission(url: string): Promise<void> {
    if (await this.permissions.requestFileAccess()) await this.downloadFile(url);
  }

  private async downloadFile(url: string): Promise<void> {
    this.showDownloadContent.set(true);
    this.isAllowDissmis.set(false);
    this.downloadComplete.set(false);
    this.messageText.set('Downloading');
    this.savedPath = undefined;
    try {
      this.savedPath = await download(url, await prepareDownloadFolder(), fileName(url), this.isInFront);
      if (!this.savedPath) return this.dissmisToast();
      this.messageText.set('Downloaded');
      this.downloadComplete.set(true);
    } catch (failure) {
      this.dissmisToast();
      this.common.showFailure(failure, { fallbackLabel: 'download.failed' });
    }
  }

  openInvoice(): void {
    void (this.savedPath ? showStoredFile(this.savedPath) : showFile(this.downloadPath())).catch(() =>
      this.common.showErrorToast(this.common.getLanguageResoureString('download.unopened')),
    );
    this.dissmisToast();
  }

  dissmisToast(): void {
    this.isAllowDissmis.set(true);
  }
}
