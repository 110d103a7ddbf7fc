import { cbc } from '@noble/ciphers/aes.js';
import { environment } from '../../environments/environment.ts';

const encoder = new TextEncoder();
const [key, vector] = [environment.cipher.key, environment.cipher.vector].map((text) => encoder.encode(text));
const createCipher = () => cbc(key, vector);

/** The library lets a cipher decrypt many texts, but encrypt only one. */
let decryptor: ReturnType<typeof createCipher> | undefined;

export function encrypt(text: string): string {
  const bytes = createCipher().encrypt(encoder.encode(text));
  let binary = '';
  for (let at = 0; at < bytes.length; at += 0x8000) binary += String.fromCharCode(...bytes.subarray(at, at + 0x8000));
  return btoa(binary);
}

export function decrypt(text: string): string {
  return text && decodeText((decryptor ??= createCipher()).decrypt(fromBase64(text)));
}

const longTextLength = 5000;

/**
 * Decrypts a long text outside the main thread, so that the page doesn't freeze. For a short text, or without HTTPS,
 * where browsers don't offer this, it does the same as `decrypt`.
 */
export async function decryptInBackground(text: string): Promise<string> {
  const subtle = crypto.subtle as SubtleCrypto | undefined;
  if (text.length < longTextLength || !subtle) return decrypt(text);
  const importedKey = await subtle.importKey('raw', key, 'AES-CBC', false, ['decrypt']);
  return decodeText(await subtle.decrypt({ name: 'AES-CBC', iv: vector }, importedKey, fromBase64(text)));
}

function fromBase64(text: string): Uint8Array<ArrayBuffer> {
  const binary = atob(text);
  const bytes = new Uint8Array(binary.length);
  // This loop is a hundred times faster than `Uint8Array.from()`.
  for (let index = 0; index < binary.length; index++) bytes[index] = binary.charCodeAt(index);
  return bytes;
}

const decodeText = (bytes: BufferSource) => new TextDecoder('utf-8', { fatal: true, ignoreBOM: true }).decode(bytes);
