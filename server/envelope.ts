import type { IncomingMessage } from 'node:http';
import { decipher } from './cipher.ts';
import { contract, type ActionName } from './contract.ts';
import { readMultipart, SentFile } from './multipart.ts';
import { BadRequest } from './refusal.ts';

const keyForm = /^(\w+)(\*(?:\{\w*\})?|\+)?#?(\?)?$/;
const mega = 1024 * 1024;
/** Only customers send files. */
export const mostBytes = { customer: 30 * mega, guest: mega };

/** What is too long is not kept, but read to its end: whoever still sends reads no answer. */
export async function readBody(request: IncomingMessage, most = mostBytes.guest): Promise<Buffer> {
  const chunks: Buffer[] = [];
  let length = 0;
  for await (const chunk of request as AsyncIterable<Buffer>) {
    length += chunk.length;
    if (length <= most) chunks.push(chunk);
    else chunks.length = 0;
  }
  if (length > most) throw new BadRequest('The body is too long.');
  return Buffer.concat(chunks);
}

/** Deciphers a request and checks that it has exactly the keys of its action, each in its form. */
export async function openRequest(name: ActionName, query: URLSearchParams, body: Buffer, type?: string) {
  const form: string = contract[name];
  if (form.startsWith('(')) return openBareBody(form.slice(1, -1), body.toString());

  const given = await givenKeys(name, form, query, body, type);
  const opened: Record<string, unknown> = {};
  for (const part of form.split(' ').filter(Boolean)) {
    const [, key, mark, optional] = keyForm.exec(part)!;
    if (!(key in given) && !optional) throw new BadRequest(`The key "${key}" is missing.`);
    const isOpen = !mark || (optional && given[key] === null);
    if (key in given) opened[key] = isOpen ? given[key] : openField(key, given[key], mark, !!optional);
  }
  const extra = Object.keys(given).filter((key) => !(key in opened));
  if (extra.length) throw new BadRequest(`Nobody knows the keys ${extra.join(', ')}.`);
  return opened;
}

function givenKeys(name: ActionName, form: string, query: URLSearchParams, body: Buffer, type?: string) {
  if (name.startsWith('GET')) return Object.fromEntries(query);
  return form.includes('+') ? readMultipart(body, type) : record(body.toString());
}

function openBareBody(form: string, body: string): unknown {
  const value: unknown = body ? JSON.parse(body) : undefined;
  const isRight = form === 'nothing' ? !body : form === '[[]]' ? Array.isArray(value) : JSON.stringify(value) === form;
  if (!isRight) throw new BadRequest(`The body has to be ${form}.`);
  return value;
}

export function record(body: string): Record<string, unknown> {
  const value: unknown = body ? JSON.parse(body) : undefined;
  if (typeof value !== 'object' || value === null || Array.isArray(value)) {
    throw new BadRequest('The body has to be a record.');
  }
  return value as Record<string, unknown>;
}

function openField(key: string, value: unknown, mark: string, isOptional: boolean): unknown {
  try {
    if (mark === '+' && value instanceof SentFile) return value;
    const text = decipher(value as string);
    if (mark === '*') return text;
    const content = JSON.parse(text) as Record<string, unknown> | null;
    const name = mark.slice('*{'.length, -1);
    const isThere = isOptional || ((name ? content?.[name] : content) ?? null) !== null;
    if (isThere) return content;
  } catch {
    // the same as a missing record
  }
  throw new BadRequest(`The key "${key}" has another form than ${key}${mark}.`);
}
