import { Service, inject } from '@angular/core';
import { isOnDevice } from '../../platform/device.ts';
import { chooseFile, readFile, type ChosenFile } from '../../platform/files.ts';
import { toSmallJpeg } from '../../platform/picture.ts';
import { CommonUtility } from '../../utility/common-utility.ts';
import { Dialogs } from '../../utility/messages/dialogs.ts';
import { CameraService } from './camera.service.ts';
import { fileName, isAboveExactLimit, isAccepted, mediaTypeOf } from './file-rules.ts';

export interface FileRequirements {
  /** The allowed file extensions, such as "jpg" and "pdf". */
  accept: readonly string[];
  /** The largest allowed size. If it is missing, only the server checks the size. */
  maxMegabytes?: number;
  /** If true, phones check the exact size, as browsers do. Otherwise they round it to whole megabytes first. */
  isLimitExact?: true;
  /** The key of the label above the choice between camera, photos and documents. */
  title?: string;
}

/** Larger photos from a phone's camera or photo library are made smaller, to save time and mobile data. */
const maxPhotoMegabytes = 1.5;

/**
 * Lets the customer choose a file: in the browser's file dialog, or on a phone from the camera, the photos or the
 * documents.
 */
@Service()
export class FileSource {
  private readonly camera = inject(CameraService);
  private readonly common = inject(CommonUtility);
  private readonly dialogs = inject(Dialogs);

  /**
   * Returns undefined if the customer chooses nothing. If the customer refuses access to the camera or photos, a
   * message explains the problem, and the result is undefined, too.
   */
  async choose(requirements: FileRequirements): Promise<ChosenFile | undefined> {
    const { accept, title = '' } = requirements;
    const kinds = new Set(accept.map((extension) => mediaTypeOf(extension)?.split('/')[0]));
    const sources = isOnDevice() ? this.listSources(kinds, requirements) : [];
    if (!sources.length) return chooseFromDialog(requirements);
    const text = (key: string) => this.common.getLanguageResoureString(key);
    if (kinds.size > 1) sources.push({ label: 'choose.device', choose: () => chooseFromDialog(requirements) });
    const actions = sources.map(({ label, choose }) => ({ text: text(label), run: choose }));
    return this.dialogs.chooseAction(actions, { header: text(title), cancel: text('Choose.cancel') });
  }

  /**
   * Returns the file for a path from `CameraService`, or undefined if `pathPromise` rejects. A picture that is too
   * large, or isn't a JPEG, is turned into a small JPEG.
   */
  async getPictureFile(pathPromise: Promise<string>, maxMegabytes = Infinity): Promise<ChosenFile | undefined> {
    const file = await fileAtPath(pathPromise, 'image/jpeg');
    return file && shrinkPicture(file, { accept: ['jpg'], maxMegabytes: Math.min(maxMegabytes, maxPhotoMegabytes) });
  }

  private listSources(
    kinds: ReadonlySet<string | undefined>,
    { maxMegabytes }: FileRequirements,
  ): { label: string; choose: () => Promise<ChosenFile | undefined> }[] {
    const photoChooser = (source: string) => () => this.getPictureFile(this.camera.getPicture(source), maxMegabytes);
    if (kinds.has('image')) {
      return [
        { label: 'Choose.camera', choose: photoChooser('camera') },
        { label: 'Choose.From.Gallery', choose: photoChooser('gallery') },
      ];
    }
    const isVideoOnly = kinds.has('video') && kinds.size === 1;
    return isVideoOnly
      ? [{ label: 'Choose.From.Gallery', choose: () => fileAtPath(this.camera.takeVideo(), 'video/mp4') }]
      : [];
  }
}

async function chooseFromDialog(requirements: FileRequirements): Promise<ChosenFile | undefined> {
  const file = await chooseFile(
    requirements.accept.flatMap((extension) => [`.${extension}`, mediaTypeOf(extension)]).join(),
  );
  return file && shrinkPicture(file, requirements);
}

async function fileAtPath(pathPromise: Promise<string>, defaultType: string): Promise<ChosenFile | undefined> {
  const path = await pathPromise.catch(() => undefined);
  if (!path) return undefined;
  const name = fileName(path);
  return { path, name, type: mediaTypeOf(name.slice(name.lastIndexOf('.') + 1).toLowerCase()) ?? defaultType };
}

/**
 * Turns a picture that is too large, or has a type that isn't allowed, into a small JPEG. Other files stay unchanged,
 * and so do all files if JPEG isn't allowed.
 */
async function shrinkPicture(
  file: ChosenFile,
  { accept, maxMegabytes = Infinity }: FileRequirements,
): Promise<ChosenFile> {
  if (!file.type.startsWith('image/') || !accept.includes('jpg')) return file;
  try {
    const picture = await readFile(file.path);
    const hasAllowedType = isAccepted({ name: file.name, type: picture.type }, accept);
    if (hasAllowedType && !isAboveExactLimit(picture.size, maxMegabytes)) return file;
    const smallJpeg = await toSmallJpeg(picture, maxMegabytes * 1024 ** 2);
    const name = `${file.name.replace(/\.\w+$/, '')}.jpg`;
    return { path: URL.createObjectURL(smallJpeg), name, type: smallJpeg.type };
  } catch {
    return file; // it can't be converted; the caller checks its type and size
  }
}
