import { createCipheriv, createDecipheriv } from 'node:crypto';
import { environment } from '../src/environments/environment.ts';
import type { Encrypted } from '../src/records/envelope.ts';

const { key, vector } = environment.cipher;

export function encrypt(text: string): string {
  const cipher = createCipheriv('aes-128-cbc', key, vector);
  return cipher.update(text, 'utf8', 'base64') + cipher.final('base64');
}

export function decrypt(text: string): string {
  const cipher = createDecipheriv('aes-128-cbc', key, vector);
  return cipher.update(text, 'base64', 'utf8') + cipher.final('utf8');
}

/** Encrypts a value as JSON. A text is encrypted with quotation marks. */
export const encryptJson = <T>(value: T): Encrypted<T> => encrypt(JSON.stringify(value));

/** Encrypts a single value as plain text. A text is encrypted without quotation marks. */
export const encryptValue = <T extends string | number | boolean>(value: T): Encrypted<T> => encrypt(String(value));
