import { cbc } from '@noble/ciphers/aes.js';
import { environment } from '../environments/environment.ts';

const bytes = (text: string) => new TextEncoder().encode(text);
const cipher = () => cbc(bytes(environment.cipher.key), bytes(environment.cipher.vector));

/** Deciphers every text; for enciphering each needs its own. */
let opener: ReturnType<typeof cipher> | undefined;

/** AES-128-CBC, as Base64 text. */
export function encipher(text: string): string {
  const sealed = cipher().encrypt(bytes(text));
  let binary = '';
  for (let at = 0; at < sealed.length; at += 0x8000) binary += String.fromCharCode(...sealed.subarray(at, at + 0x8000));
  return btoa(binary);
}

export function decipher(text: string): string {
  if (text === '') return '';
  const binary = atob(text);
  const sealed = new Uint8Array(binary.length);
  for (let at = 0; at < binary.length; at++) sealed[at] = binary.charCodeAt(at); // a hundred times as fast as from()
  return new TextDecoder('utf-8', { fatal: true, ignoreBOM: true }).decode((opener ??= cipher()).decrypt(sealed));
}
