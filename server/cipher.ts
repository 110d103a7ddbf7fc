import { createCipheriv, createDecipheriv } from 'node:crypto';
import { environment } from '../src/environments/environment.ts';
import type { Encrypted } from '../src/records/envelope.ts';

const { key, vector } = environment.cipher;

export function encipher(text: string): string {
  const cipher = createCipheriv('aes-128-cbc', key, vector);
  return cipher.update(text, 'utf8', 'base64') + cipher.final('base64');
}

export function decipher(text: string): string {
  const cipher = createDecipheriv('aes-128-cbc', key, vector);
  return cipher.update(text, 'base64', 'utf8') + cipher.final('utf8');
}

/** Enciphers a value as JSON, for a record or a list in a reply. */
export const encipherJson = <T>(value: T): Encrypted<T> => encipher(JSON.stringify(value));

/** Enciphers a single value as text. */
export const encipherValue = <T extends string | number | boolean>(value: T): Encrypted<T> => encipher(String(value));
