import { cbc } from '@noble/ciphers/aes.js';
import { environment } from '../environments/environment.ts';

const bytes = (text: string) => new TextEncoder().encode(text);
const cipher = () => cbc(bytes(environment.cipher.key), bytes(environment.cipher.vector));

/** AES-128-CBC, as Base64 text. */
export function encipher(text: string): string {
  const sealed = cipher().encrypt(bytes(text));
  let binary = '';
  for (let at = 0; at < sealed.length; at += 0x8000) binary += String.fromCharCode(...sealed.subarray(at, at + 0x8000));
  return btoa(binary);
}

export function decipher(text: string): string {
  if (text === '') return '';
  const sealed = Uint8Array.from(atob(text), (character) => character.charCodeAt(0));
  return new TextDecoder('utf-8', { fatal: true, ignoreBOM: true }).decode(cipher().decrypt(sealed));
}
