/*
 * Turns text into Base64 of AES-128-CBC and back. Both directions take the key and vector from the
 * environment, so a text can be read back only while these stay the same.
 */
import { createCipheriv, createDecipheriv } from 'node:crypto';
import { environment } from '../src/environments/environment.ts';
import type { Encrypted } from '../src/records/envelope.ts';

/**
 * Read once, when the module loads. AES-128-CBC needs exactly 16 bytes for each of the two; with
 * another length, the create functions throw at the first call.
 */
const { key, vector } = environment.cipher;

export function encrypt(text: string): string {
  const cipher = createCipheriv('aes-128-cbc', key, vector);
  // `update` gives only the blocks that are full so far, and `final` adds the padded last one.
  // Even an empty text therefore yields one block of 16 bytes, which is 24 characters of Base64.
  return cipher.update(text, 'utf8', 'base64') + cipher.final('base64');
}

export function decrypt(text: string): string {
  const decipher = createDecipheriv('aes-128-cbc', key, vector);
  // `final` must come last: it removes the padding and throws if that is malformed, as it usually
  // is after a wrong key or a damaged text.
  return decipher.update(text, 'base64', 'utf8') + decipher.final('utf8');
}

/**
 * A text keeps its JSON quotation marks here: `abc` is encrypted as `"abc"`, so the reader has to
 * parse the decrypted text. `undefined` has no JSON form and makes `encrypt` throw.
 */
export const encryptJson = <T>(value: T): Encrypted<T> => encrypt(JSON.stringify(value));

/** Encrypts a value without converting it to JSON, so a text gets no quotation marks. */
export const encryptValue = <T extends string | number | boolean>(value: T): Encrypted<T> => encrypt(String(value));
