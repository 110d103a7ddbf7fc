/*
 * Downloads a product's file to the device. `getPermission` is the way in: it builds the address,
 * asks for access to files and leaves the transfer to `downloadFile`. All of this runs inside one
 * `Busy`, and the page has to be in front both when the download starts and when its success is
 * announced.
 */
import { Injectable, inject } from '@angular/core';
import { download, prepareDownloadFolder } from '../../../platform/downloads.ts';
import { toHttpUrl } from '../../../platform/links.ts';
import { fileName } from '../../../services/files/file-rules.ts';
import { DevicePermissions } from '../../../services/device-permissions.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { Busy } from '../../../utility/busy.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { inFront } from '../../../utility/pages/in-front.ts';

@Injectable()
export class DataSheet {
  private readonly common = inject(CommonUtility);
  private readonly downloading = new Busy();
  private readonly isInFront = inFront();
  private readonly permissions = inject(DevicePermissions);
  private readonly values = inject(AppVariables);

  readonly fileNameOf = fileName;

  getPermission(path: string): void {
    void this.downloading.run(async () => {
      // The address is checked first, so the customer isn't asked for a permission that couldn't
      // be used.
      const url = toHttpUrl(this.values.BaseURL + path);
      if (!url) this.common.showFailure(undefined);
      else if ((await this.permissions.requestFileAccess()) && this.isInFront()) await this.downloadFile(url);
    });
  }

  private async downloadFile(url: string): Promise<void> {
    const { common } = this;
    common.showLoading(common.getLanguageResoureString('Downloading'));
    try {
      // `isInFront` is passed as a function, so `download` can ask for the current state itself.
      // Without a saved path, no message appears.
      const savedPath = await download(url, await prepareDownloadFolder(), fileName(url), this.isInFront);
      if (savedPath && this.isInFront())
        common.populateAlert('', common.getLanguageResoureString('app.common.download.message'), '', undefined, '');
    } catch (failure) {
      common.showFailure(failure, { fallbackLabel: 'download.failed' });
    } finally {
      // In `finally`, so the loading indicator also disappears after a failure or when the
      // customer has left.
      common.hideLoading();
    }
  }
}
