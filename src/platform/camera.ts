import { isOnDevice } from './device.ts';
import { chooseFile } from './files.ts';

/** Only phones use these options. A browser returns the picture unchanged. */
export interface PictureOptions {
  /** In percent. */
  quality: number;
  /** The largest width and height in pixels. A larger picture is made smaller to fit. */
  targetWidth?: number;
  targetHeight?: number;
}

/** Returns the path of the picture on the phone, or a "blob:" URL in a browser. Rejects if the customer cancels. */
export async function takePhoto(options: PictureOptions): Promise<string> {
  if (!isOnDevice()) return chooseMedia('image/*', 'camera');
  const { Camera } = await import('@capacitor/camera');
  return requirePath(await Camera.takePhoto({ ...options, correctOrientation: true, saveToGallery: false }));
}

export async function pickPhoto(options: PictureOptions): Promise<string> {
  if (!isOnDevice()) return chooseMedia('image/*');
  const { Camera } = await import('@capacitor/camera');
  const { results } = await Camera.chooseFromGallery({ ...options, correctOrientation: true });
  return requirePath(results[0]);
}

export async function pickVideo(): Promise<string> {
  if (!isOnDevice()) return chooseMedia('video/*');
  const { Camera, MediaTypeSelection } = await import('@capacitor/camera');
  const { results } = await Camera.chooseFromGallery({ mediaType: MediaTypeSelection.Video });
  return requirePath(results[0]);
}

async function chooseMedia(accept: string, source?: 'camera'): Promise<string> {
  return requirePath({ uri: (await chooseFile(accept, source))?.path });
}

const cancelCodes = ['OS-PLUG-CAMR-0006', 'OS-PLUG-CAMR-0013', 'OS-PLUG-CAMR-0020'];
const refusedAccessByCode = { 'OS-PLUG-CAMR-0003': 'camera', 'OS-PLUG-CAMR-0005': 'photos' } as const;

const errorCode = (failure: unknown) => (failure as { code?: string } | null)?.code ?? '';

export const wasCancelled = (failure: unknown) => cancelCodes.includes(errorCode(failure));

/** Tells which access the customer has refused; undefined if there is another reason for the failure. */
export const findRefusedAccess = (failure: unknown): 'camera' | 'photos' | undefined =>
  refusedAccessByCode[errorCode(failure) as keyof typeof refusedAccessByCode];

function requirePath(result: { uri?: string } | undefined): string {
  if (!result?.uri) throw Object.assign(new Error('Nothing was chosen.'), { code: cancelCodes.at(-1) });
  return result.uri;
}
