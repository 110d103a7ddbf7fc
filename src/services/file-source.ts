import { Service, inject } from '@angular/core';
import { onDevice } from '../platform/device.ts';
import { chooseFile, type ChosenFile } from '../platform/files.ts';
import { CommonUtility } from '../utility/common-utility.ts';
import { Dialogs } from '../utility/dialogs.ts';
import { CameraService } from './camera.service.ts';
import { fileName, typeOf } from './file-rules.ts';

/** Where a customer's file comes from: a browser's chooser; on a phone the camera, the photos or the documents. */
@Service()
export class FileSource {
  private readonly camera = inject(CameraService);
  private readonly common = inject(CommonUtility);
  private readonly dialogs = inject(Dialogs);

  /** Undefined when the customer changes their mind. `titleKey` is the label of the question. */
  async choose(accept: readonly string[], titleKey?: string): Promise<ChosenFile | undefined> {
    const kinds = new Set(accept.map((ending) => typeOf(ending)?.split('/')[0]));
    if (onDevice() && kinds.has('image')) return this.ask(accept, kinds.size > 1, titleKey);
    if (onDevice() && kinds.has('video') && kinds.size === 1) return taken(this.camera.takeVideo(), 'video/mp4');
    return chosen(accept);
  }

  private async ask(accept: readonly string[], hasDocuments: boolean, titleKey?: string) {
    const text = (key: string) => this.common.getLanguageResoureString(key);
    const photo = (source: string) => () => taken(this.camera.getPicture(source), 'image/jpeg');
    const ways = [
      { text: text('Choose.camera'), data: photo('camera') },
      { text: text('Choose.From.Gallery'), data: photo('gallery') },
    ];
    if (hasDocuments) ways.push({ text: text('choose.device'), data: () => chosen(accept) });
    const options = { header: titleKey && text(titleKey), cancel: text('Choose.cancel') };
    return (await this.dialogs.choose(ways, options))?.();
  }
}

const chosen = (accept: readonly string[]) =>
  chooseFile(accept.flatMap((ending) => [`.${ending}`, typeOf(ending)]).join());

/** The camera tells only where the file lies. */
async function taken(asked: Promise<string>, usual: string): Promise<ChosenFile | undefined> {
  const path = await asked.catch(() => undefined);
  if (!path) return undefined;
  const name = fileName(path);
  return { path, name, type: typeOf(name.slice(name.lastIndexOf('.') + 1)) ?? usual };
}
