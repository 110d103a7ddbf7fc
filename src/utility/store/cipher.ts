import { cbc } from '@noble/ciphers/aes.js';
import { environment } from '../../environments/environment.ts';

const encoder = new TextEncoder();
const [key, vector] = [environment.cipher.key, environment.cipher.vector].map((text) => encoder.encode(text));
const cipher = () => cbc(key, vector);

/** Deciphers every text; for enciphering each needs its own. */
let decryptor: ReturnType<typeof cipher> | undefined;

/** AES-128-CBC, as Base64 text. */
export function encipher(text: string): string {
  const sealed = cipher().encrypt(encoder.encode(text));
  let binary = '';
  for (let at = 0; at < sealed.length; at += 0x8000) binary += String.fromCharCode(...sealed.subarray(at, at + 0x8000));
  return btoa(binary);
}

export function decipher(text: string): string {
  return text && asText((decryptor ??= cipher()).decrypt(fromBase64(text)));
}

const longTextLength = 5000;

/** The same. Long texts would hold up the next picture: browsers decipher them beside the page, where the line is safe. */
export async function decipherInBackground(text: string): Promise<string> {
  const subtle = crypto.subtle as SubtleCrypto | undefined;
  if (text.length < longTextLength || !subtle) return decipher(text);
  const imported = await subtle.importKey('raw', key, 'AES-CBC', false, ['decrypt']);
  return asText(await subtle.decrypt({ name: 'AES-CBC', iv: vector }, imported, fromBase64(text)));
}

function fromBase64(text: string): Uint8Array<ArrayBuffer> {
  const binary = atob(text);
  const sealed = new Uint8Array(binary.length);
  for (let at = 0; at < binary.length; at++) sealed[at] = binary.charCodeAt(at); // a hundred times as fast as from()
  return sealed;
}

const asText = (bytes: BufferSource) => new TextDecoder('utf-8', { fatal: true, ignoreBOM: true }).decode(bytes);
