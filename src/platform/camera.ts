import { onDevice } from './device.ts';
import { chooseFile } from './files.ts';

export interface PictureOptions {
  /** In percent. */
  quality: number;
  /** The largest width and height in pixels. The picture is made smaller to fit. */
  targetWidth?: number;
  targetHeight?: number;
}

/** Takes a picture and returns its URL. Rejects if the customer cancels. */
export async function takePhoto(options: PictureOptions): Promise<string> {
  if (!onDevice()) return chooseMedia('image/*', 'camera');
  const { Camera } = await import('@capacitor/camera');
  return addressOf(await Camera.takePhoto({ ...options, correctOrientation: true, saveToGallery: false }));
}

/** Lets the customer pick a picture from the photo library. */
export async function pickPhoto(options: PictureOptions): Promise<string> {
  if (!onDevice()) return chooseMedia('image/*');
  const { Camera } = await import('@capacitor/camera');
  const { results } = await Camera.chooseFromGallery({ ...options, correctOrientation: true });
  return addressOf(results[0]);
}

export async function pickVideo(): Promise<string> {
  if (!onDevice()) return chooseMedia('video/*');
  const { Camera, MediaTypeSelection } = await import('@capacitor/camera');
  const { results } = await Camera.chooseFromGallery({ mediaType: MediaTypeSelection.Video });
  return addressOf(results[0]);
}

async function chooseMedia(accept: string, source?: 'camera'): Promise<string> {
  return addressOf({ uri: (await chooseFile(accept, source))?.path });
}

/** The error codes that mean that the customer has closed the camera or the photo library. */
const cancelCodes = ['OS-PLUG-CAMR-0006', 'OS-PLUG-CAMR-0013', 'OS-PLUG-CAMR-0020'];
const refusedSourceByCode = { 'OS-PLUG-CAMR-0003': 'camera', 'OS-PLUG-CAMR-0005': 'photos' } as const;

const errorCode = (failure: unknown) => (failure as { code?: string } | null)?.code ?? '';

/** True if there is no picture because the customer has cancelled. */
export const wasCancelled = (failure: unknown) => cancelCodes.includes(errorCode(failure));

/** The source for which the permission is missing; undefined if there is another reason for the failure. */
export const refusedSource = (failure: unknown): 'camera' | 'photos' | undefined =>
  refusedSourceByCode[errorCode(failure) as keyof typeof refusedSourceByCode];

function addressOf(result: { uri?: string } | undefined): string {
  if (!result?.uri) throw Object.assign(new Error('Nothing was chosen.'), { code: cancelCodes.at(-1) });
  return result.uri;
}
