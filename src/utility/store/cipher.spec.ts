import { createCipheriv } from 'node:crypto';
import { environment } from '../../environments/environment.ts';
import { decrypt, decryptInBackground, encrypt } from './cipher.ts';

/** Encrypts a text with the cipher of Node.js, as the server does. */
function encryptWithNode(text: string): string {
  const cipher = createCipheriv('aes-128-cbc', environment.cipher.key, environment.cipher.vector);
  return cipher.update(text, 'utf8', 'base64') + cipher.final('base64');
}

describe('cipher', () => {
  it.each(['', '5', 'exactly 16 bytes', 'ليلى & Lucía, 😀', '\uFEFFwith a mark', 'long '.repeat(20_000)])(
    'agrees with the platform on %.20j',
    async (text) => {
      expect(encrypt(text)).toBe(encryptWithNode(text));
      expect(decrypt(encrypt(text))).toBe(text);
      expect(await decryptInBackground(encrypt(text))).toBe(text);
    },
  );

  it('refuses what it did not make', () => {
    expect(() => decrypt('no Base64!')).toThrow();
    expect(() => decrypt(encrypt('text').slice(0, -8))).toThrow();
  });
});
