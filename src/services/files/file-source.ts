import { Service, inject } from '@angular/core';
import { onDevice } from '../../platform/device.ts';
import { chooseFile, readFile, type ChosenFile } from '../../platform/files.ts';
import { smallPicture } from '../../platform/picture.ts';
import { CommonUtility } from '../../utility/common-utility.ts';
import { Dialogs } from '../../utility/messages/dialogs.ts';
import { CameraService } from './camera.service.ts';
import { fileName, isAboveExactly, isAccepted, typeOf } from './file-rules.ts';

/** What a customer is asked for. */
export interface WantedFile {
  /** The endings of the kinds that will do, such as "jpg" and "pdf". */
  accept: readonly string[];
  /** As the operator sets it; without it the server alone decides. */
  mostMegabytes?: number;
  /** On a phone, too, a byte more is too much: otherwise whole megabytes count there. */
  isExact?: true;
  /** Label of the question where the file comes from. */
  title?: string;
}

/** Photos are many times larger than anybody needs here, and travel over the phone's own line. */
const mostPhotoMegabytes = 1.5;

/** Where a customer's file comes from: a browser's chooser; on a phone the camera, the photos or the documents. */
@Service()
export class FileSource {
  private readonly camera = inject(CameraService);
  private readonly common = inject(CommonUtility);
  private readonly dialogs = inject(Dialogs);

  /** Undefined when the customer changes their mind, or knows why there is none. */
  async choose(wanted: WantedFile): Promise<ChosenFile | undefined> {
    const { accept, title = '' } = wanted;
    const kinds = new Set(accept.map((ending) => typeOf(ending)?.split('/')[0]));
    const ways = onDevice() ? this.ways(kinds, wanted) : [];
    if (!ways.length) return chosen(wanted);
    const text = (key: string) => this.common.getLanguageResoureString(key);
    if (kinds.size > 1) ways.push({ label: 'choose.device', data: () => chosen(wanted) });
    const choices = ways.map(({ label, data }) => ({ text: text(label), data }));
    return (await this.dialogs.choose(choices, { header: text(title), cancel: text('Choose.cancel') }))?.();
  }

  /** A picture of the camera or the photo library: a JPEG, and small. They tell only where it lies. */
  async taken(asked: Promise<string>, mostMegabytes = Infinity): Promise<ChosenFile | undefined> {
    const file = await found(asked, 'image/jpeg');
    return file && fitted(file, { accept: ['jpg'], mostMegabytes: Math.min(mostMegabytes, mostPhotoMegabytes) });
  }

  private ways(
    kinds: ReadonlySet<string | undefined>,
    { mostMegabytes }: WantedFile,
  ): { label: string; data: () => Promise<ChosenFile | undefined> }[] {
    const photo = (source: string) => () => this.taken(this.camera.getPicture(source), mostMegabytes);
    if (kinds.has('image')) {
      return [
        { label: 'Choose.camera', data: photo('camera') },
        { label: 'Choose.From.Gallery', data: photo('gallery') },
      ];
    }
    const isFilm = kinds.has('video') && kinds.size === 1;
    return isFilm ? [{ label: 'Choose.From.Gallery', data: () => found(this.camera.takeVideo(), 'video/mp4') }] : [];
  }
}

async function chosen(wanted: WantedFile): Promise<ChosenFile | undefined> {
  const file = await chooseFile(wanted.accept.flatMap((ending) => [`.${ending}`, typeOf(ending)]).join());
  return file && fitted(file, wanted);
}

async function found(asked: Promise<string>, usual: string): Promise<ChosenFile | undefined> {
  const path = await asked.catch(() => undefined);
  if (!path) return undefined;
  const name = fileName(path);
  return { path, name, type: typeOf(name.slice(name.lastIndexOf('.') + 1).toLowerCase()) ?? usual };
}

/** A picture that is too large, or of a kind that isn't wanted, becomes a small JPEG. Whatever else it is stays. */
async function fitted(file: ChosenFile, { accept, mostMegabytes = Infinity }: WantedFile): Promise<ChosenFile> {
  if (!file.type.startsWith('image/') || !accept.includes('jpg')) return file;
  try {
    const picture = await readFile(file.path);
    const isRight = isAccepted({ name: file.name, type: picture.type }, accept);
    if (isRight && !isAboveExactly(picture.size, mostMegabytes)) return file;
    const small = await smallPicture(picture, mostMegabytes * 1024 ** 2);
    const name = `${file.name.replace(/\.\w+$/, '')}.jpg`;
    return { path: URL.createObjectURL(small), name, type: small.type };
  } catch {
    return file; // whoever asked for it says what is wrong
  }
}
