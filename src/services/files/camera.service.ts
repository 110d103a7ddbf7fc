import { Service, inject } from '@angular/core';
import { pickPhoto, pickVideo, findRefusedAccess, takePhoto, wasCancelled } from '../../platform/camera.ts';
import { CommonUtility } from '../../utility/common-utility.ts';
import { DevicePermissions } from '../device-permissions.ts';

/**
 * Lets the customer take or choose a picture, or choose a video, and returns its path on the device. If that fails, the
 * call rejects and a message says why. If the customer cancels, it rejects without a message.
 */
@Service()
export class CameraService {
  private readonly common = inject(CommonUtility);
  private readonly permissions = inject(DevicePermissions);

  /** Returns a small picture: from the camera if `source` is "camera", otherwise from the photo library. */
  takePicture(source: string): Promise<string> {
    return this.explainFailure(takeOrPickPhoto(source, { quality: 50, targetWidth: 1200, targetHeight: 1600 }));
  }

  /** Like `takePicture()`, but the picture is large enough to read a document in it. */
  getPicture(source: string): Promise<string> {
    return this.explainFailure(takeOrPickPhoto(source, { quality: 85, targetWidth: 2400, targetHeight: 2400 }));
  }

  takeVideo(_source?: string): Promise<string> {
    return this.explainFailure(pickVideo());
  }

  private async explainFailure(mediaPath: Promise<string>): Promise<string> {
    try {
      return await mediaPath;
    } catch (failure) {
      const refusedAccess = findRefusedAccess(failure);
      if (refusedAccess) void this.permissions.explainRefusal(refusedAccess);
      else if (!wasCancelled(failure)) this.common.showErrorToast('Error while selecting file.');
      throw failure;
    }
  }
}

const takeOrPickPhoto = (source: string, options: Parameters<typeof takePhoto>[0]) =>
  source === 'camera' ? takePhoto(options) : pickPhoto(options);
