import { onDevice } from './device.ts';
import { chooseFile } from './files.ts';

export interface PictureOptions {
  /** Percent. */
  quality: number;
  /** The picture is made to fit into this many pixels. */
  targetWidth?: number;
  targetHeight?: number;
}

/** Takes a picture and gives its address. Rejects when the customer changes their mind. */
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

/** How the camera and the photo library say that the customer has closed them. */
const closed = ['OS-PLUG-CAMR-0006', 'OS-PLUG-CAMR-0013', 'OS-PLUG-CAMR-0020'];
const refused = { 'OS-PLUG-CAMR-0003': 'camera', 'OS-PLUG-CAMR-0005': 'photos' } as const;

const codeOf = (failure: unknown) => (failure as { code?: string } | null)?.code ?? '';

/** Whether it is the customer's own wish that there is no picture. */
export const wasCancelled = (failure: unknown) => closed.includes(codeOf(failure));

/** What the application may not use, if that is why there is no picture. */
export const refusedSource = (failure: unknown): 'camera' | 'photos' | undefined =>
  refused[codeOf(failure) as keyof typeof refused];

function addressOf(result: { uri?: string } | undefined): string {
  if (!result?.uri) throw Object.assign(new Error('Nothing was chosen.'), { code: closed.at(-1) });
  return result.uri;
}
