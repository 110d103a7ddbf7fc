import { onDevice } from './device.ts';
import { chooseFile } from './files.ts';

export interface PictureOptions {
  /** In percent. */
  quality: number;
  /** The largest width and height in pixels. The picture is made smaller to fit. */
  targetWidth?: number;
  targetHeight?: number;
}

/** Takes a picture and returns its address. Rejects if the customer cancels. */
export async function takePhoto(options: PictureOptions): Promise<string> {
  if (!onDevice()) return fromChooser('image/*', 'camera');
  const { Camera } = await import('@capacitor/camera');
  return addressOf(await Camera.takePhoto({ ...options, correctOrientation: true, saveToGallery: false }));
}

/** Lets the customer pick a picture from the photo library. */
export async function pickPhoto(options: PictureOptions): Promise<string> {
  if (!onDevice()) return fromChooser('image/*');
  const { Camera } = await import('@capacitor/camera');
  const { results } = await Camera.chooseFromGallery({ ...options, correctOrientation: true });
  return addressOf(results[0]);
}

export async function pickVideo(): Promise<string> {
  if (!onDevice()) return fromChooser('video/*');
  const { Camera, MediaTypeSelection } = await import('@capacitor/camera');
  const { results } = await Camera.chooseFromGallery({ mediaType: MediaTypeSelection.Video });
  return addressOf(results[0]);
}

async function fromChooser(accept: string, source?: 'camera'): Promise<string> {
  return addressOf({ uri: (await chooseFile(accept, source))?.path });
}

/** The error codes of the camera and the photo library when the customer closes them. */
const closed = ['OS-PLUG-CAMR-0006', 'OS-PLUG-CAMR-0013', 'OS-PLUG-CAMR-0020'];
const refused = { 'OS-PLUG-CAMR-0003': 'camera', 'OS-PLUG-CAMR-0005': 'photos' } as const;

const codeOf = (failure: unknown) => (failure as { code?: string } | null)?.code ?? '';

/** True if there is no picture because the customer has cancelled. */
export const wasCancelled = (failure: unknown) => closed.includes(codeOf(failure));

/** The source for which the permission is missing; undefined if there is another reason for the failure. */
export const refusedSource = (failure: unknown): 'camera' | 'photos' | undefined =>
  refused[codeOf(failure) as keyof typeof refused];

function addressOf(result: { uri?: string } | undefined): string {
  if (!result?.uri) throw Object.assign(new Error('Nothing was chosen.'), { code: closed.at(-1) });
  return result.uri;
}
