import { randomUUID } from 'node:crypto';
import sharp from 'sharp';
import { getPicture } from '../../hosted/pictures.ts';
import { Refusal } from '../../refusal.ts';
import type { Customer } from '../account/customers.ts';
import { checkFile } from '../uploads.ts';

/** The id that means "no picture". */
export const noPicture = '00000000-0000-0000-0000-000000000000';
export const maxPictureBytes = 512 * 1024;

const unknownPictureText = [
  'We couldn’t find that photo. Please send it again.',
  'No encontramos esa foto. Vuelve a enviarla.',
  'لم نجد هذه الصورة. يُرجى إرسالها مرة أخرى.',
] as const;

interface StoredPicture {
  customerId: number;
  content: () => Buffer | Promise<Buffer>;
}

/** The pictures that customers add to their return requests. Only the sender can open them. */
export class ReturnPictures {
  private readonly pictures = new Map<string, StoredPicture>();

  upload({ id: customerId }: Pick<Customer, 'id'>, content: Buffer): string {
    checkFile(content, ['jpg'], maxPictureBytes);
    return this.store({ customerId, content: () => content });
  }

  /** Adds a picture of an emoji, for a return in the demo data. */
  storeEmojiPicture(customerId: number, emojiCode: string): string {
    const drawing = { things: [emojiCode], background: 'stone' };
    return this.store({
      customerId,
      content: async () =>
        sharp(await getPicture('shop', drawing))
          .jpeg()
          .toBuffer(),
    });
  }

  private store(stored: StoredPicture): string {
    const guid = randomUUID();
    this.pictures.set(guid, stored);
    return guid;
  }

  find({ id }: Customer, guid: string): StoredPicture {
    const stored = this.pictures.get(guid);
    if (stored?.customerId !== id) throw new Refusal(unknownPictureText);
    return stored;
  }
}
