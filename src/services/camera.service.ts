import { Service, inject } from '@angular/core';
import { pickPhoto, pickVideo, takePhoto } from '../platform/camera.ts';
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
      this.common.showErrorToast('Error while selecting file.');
      throw failure;
    }
  }

  /** The picture as it was taken. */
  async getPicture(source: string): Promise<string> {
    try {
      return await picture(source, { quality: 100 });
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
