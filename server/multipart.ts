/*
 * Turns the raw body of a multipart request into a record of its fields, with texts as strings and
 * files as `UploadedFile` objects whose bytes are already in memory.
 */
import { BadRequest } from './refusal.ts';

export class UploadedFile {
  readonly name: string;
  readonly type: string;
  readonly content: Buffer;

  constructor(name: string, type: string, content: Buffer) {
    this.name = name;
    this.type = type;
    this.content = content;
  }

  /** Tests read the received requests as JSON. The size of a file is enough for them. */
  toJSON() {
    return { name: this.name, type: this.type, size: this.content.length };
  }
}

export async function readMultipart(body: Buffer, type = ''): Promise<Record<string, string | UploadedFile>> {
  // `formData` finds the boundary in this header, so `type` has to be the whole value.
  const form = await new Response(new Uint8Array(body), { headers: { 'Content-Type': type } })
    .formData()
    .catch(() => undefined);
  if (!form) throw new BadRequest('The body has to be multipart.');
  const fields = [...form].map(async ([name, value]) => {
    if (typeof value === 'string') return [name, value] as const;
    return [name, new UploadedFile(value.name, value.type, Buffer.from(await value.arrayBuffer()))] as const;
  });
  // If a name occurs twice, the last field wins.
  return Object.fromEntries(await Promise.all(fields));
}
