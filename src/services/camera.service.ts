import { Service, inject } from '@angular/core';
import { pickPhoto, pickVideo, takePhoto, wasClosed } from '../platform/camera.ts';
import { CommonUtility } from '../utility/common-utility.ts';

/** Pictures and videos by their address on the device. Each call rejects when nothing is taken or picked. */
@Service()
export class CameraService {
  private readonly common = inject(CommonUtility);

  /** A smaller picture, from the camera for "camera" and from the photo library otherwise. */
  async takePicture(source: string): Promise<string> {
    try {
      return await picture(source, { quality: 50, targetWidth: 1200, targetHeight: 1600 });
    } catch (failure) {
      if (!wasClosed(failure)) this.common.showErrorToast('Error while selecting file.');
      throw failure;
    }
  }

  /** A picture in which a document can be read. As it was taken it would be above every limit. */
  async getPicture(source: string): Promise<string> {
    try {
      return await picture(source, { quality: 85, targetWidth: 2400, targetHeight: 2400 });
    } catch (failure) {
      this.common.hideLoading();
      throw failure;
    }
  }

  takeVideo(_source?: string): Promise<string> {
    return pickVideo();
  }
}

const picture = (source: string, options: Parameters<typeof takePhoto>[0]) =>
  source === 'camera' ? takePhoto(options) : pickPhoto(options);
