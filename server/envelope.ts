import type { IncomingMessage } from 'node:http';
import { decrypt } from './cipher.ts';
import { contract, type ActionName } from './contract.ts';
import { readMultipart, UploadedFile } from './multipart.ts';
import { BadRequest } from './refusal.ts';

const fieldFormatPattern = /^(\w+)(\*(?:\{\w*\})?|\+)?#?(\?)?$/;
const megabyte = 1024 * 1024;
/** Customers may send more than guests, because only customers upload files. */
export const maxBytes = { customer: 30 * megabyte, guest: megabyte };

/**
 * Reads the body of a request. A body that is too long is still read to its end, because the client reads the answer
 * only after it has sent everything.
 */
export async function readBody(request: IncomingMessage, byteLimit = maxBytes.guest): Promise<Buffer> {
  const chunks: Buffer[] = [];
  let length = 0;
  for await (const chunk of request as AsyncIterable<Buffer>) {
    length += chunk.length;
    if (length <= byteLimit) chunks.push(chunk);
    else chunks.length = 0;
  }
  if (length > byteLimit) throw new BadRequest('The body is too long.');
  return Buffer.concat(chunks);
}

/**
 * Decrypts a request. Refuses it if a required field is missing, a field is unknown, or a value has the wrong format.
 */
export async function readRequest(name: ActionName, query: URLSearchParams, body: Buffer, contentType?: string) {
  const requestFormat: string = contract[name];
  if (requestFormat.startsWith('(')) return readBodyWithoutFields(requestFormat.slice(1, -1), body.toString());

  const fields = await readFields(name, requestFormat, query, body, contentType);
  const request: Record<string, unknown> = {};
  for (const fieldFormat of requestFormat.split(' ').filter(Boolean)) {
    const [, key, encoding, optional] = fieldFormatPattern.exec(fieldFormat)!;
    if (!(key in fields) && !optional) throw new BadRequest(`The key "${key}" is missing.`);
    const isPlain = !encoding || (optional && fields[key] === null);
    if (key in fields) request[key] = isPlain ? fields[key] : decryptField(key, fields[key], encoding, !!optional);
  }
  const unknownFields = Object.keys(fields).filter((key) => !(key in request));
  if (unknownFields.length) throw new BadRequest(`Nobody knows the keys ${unknownFields.join(', ')}.`);
  return request;
}

function readFields(name: ActionName, format: string, query: URLSearchParams, body: Buffer, contentType?: string) {
  if (name.startsWith('GET')) return Object.fromEntries(query);
  return format.includes('+') ? readMultipart(body, contentType) : parseRecord(body.toString());
}

function readBodyWithoutFields(expected: string, body: string): unknown {
  const value: unknown = body ? JSON.parse(body) : undefined;
  const isExpected =
    expected === 'nothing' ? !body : expected === '[[]]' ? Array.isArray(value) : JSON.stringify(value) === expected;
  if (!isExpected) throw new BadRequest(`The body has to be ${expected}.`);
  return value;
}

export function parseRecord(body: string): Record<string, unknown> {
  const value: unknown = body ? JSON.parse(body) : undefined;
  if (typeof value !== 'object' || value === null || Array.isArray(value)) {
    throw new BadRequest('The body has to be a record.');
  }
  return value as Record<string, unknown>;
}

function decryptField(key: string, value: unknown, encoding: string, isOptional: boolean): unknown {
  try {
    if (encoding === '+' && value instanceof UploadedFile) return value;
    const text = decrypt(value as string);
    if (encoding === '*') return text;
    const content = JSON.parse(text) as Record<string, unknown> | null;
    const recordName = encoding.slice('*{'.length, -1);
    const isAccepted = isOptional || ((recordName ? content?.[recordName] : content) ?? null) !== null;
    if (isAccepted) return content;
  } catch {
    // a value that can't be decrypted or parsed is refused below
  }
  throw new BadRequest(`The key "${key}" has another form than ${key}${encoding}.`);
}
