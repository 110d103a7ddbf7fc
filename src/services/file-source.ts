/*
 * Gets one file from the customer and describes it in the same form whichever way it came. The
 * accepted endings decide which ways are offered: their types are reduced to kinds such as image
 * or video, and `ways` turns these into choices. Without any choice to offer, the chooser opens
 * directly.
 */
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
  async choose(accept: readonly string[], titleKey = ''): Promise<ChosenFile | undefined> {
    // With jpg and pdf, typed image/jpeg and application/pdf, the kinds are image and application.
    // Endings without a known type share the single entry undefined, which counts as a kind.
    const kinds = new Set(accept.map((ending) => typeOf(ending)?.split('/')[0]));
    const ways = onDevice() ? this.ways(kinds) : [];
    if (!ways.length) return chosen(accept);
    const text = (key: string) => this.common.getLanguageResoureString(key);
    // The camera and the gallery can't supply the other kinds, so a mixed list also offers the
    // chooser.
    if (kinds.size > 1) ways.push({ label: 'choose.device', data: () => chosen(accept) });
    const choices = ways.map(({ label, data }) => ({ text: text(label), data }));
    // The answer is the chosen way's function, run only now; without an answer the result is
    // undefined.
    return (await this.dialogs.choose(choices, { header: text(titleKey), cancel: text('Choose.cancel') }))?.();
  }

  private ways(
    kinds: ReadonlySet<string | undefined>,
  ): { label: string; data: () => Promise<ChosenFile | undefined> }[] {
    const photo = (source: string) => () => taken(this.camera.getPicture(source), 'image/jpeg');
    if (kinds.has('image')) {
      return [
        { label: 'Choose.camera', data: photo('camera') },
        { label: 'Choose.From.Gallery', data: photo('gallery') },
      ];
    }
    // The gallery is offered for films only when nothing else is accepted.
    const isFilm = kinds.has('video') && kinds.size === 1;
    return isFilm ? [{ label: 'Choose.From.Gallery', data: () => taken(this.camera.takeVideo(), 'video/mp4') }] : [];
  }
}

/**
 * Gives both ending and type for each entry, for example ".png,image/png".
 */
const chosen = (accept: readonly string[]) =>
  chooseFile(accept.flatMap((ending) => [`.${ending}`, typeOf(ending)]).join());

/** The camera tells only where the file lies. */
async function taken(asked: Promise<string>, usual: string): Promise<ChosenFile | undefined> {
  // A camera call that fails counts as a change of mind.
  const path = await asked.catch(() => undefined);
  if (!path) return undefined;
  const name = fileName(path);
  // For "a.png" this looks up "png". A name without a dot gives index -1, so the whole name is
  // looked up; where no type is known, `usual` applies.
  return { path, name, type: typeOf(name.slice(name.lastIndexOf('.') + 1)) ?? usual };
}
