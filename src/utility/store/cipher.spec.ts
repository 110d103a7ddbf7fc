import { createCipheriv } from 'node:crypto';
import { environment } from '../../environments/environment.ts';
import { decipher, decipherInBackground, encipher } from './cipher.ts';

/** The platform's own cipher, as the server uses it. */
function platformCipher(text: string): string {
  const cipher = createCipheriv('aes-128-cbc', environment.cipher.key, environment.cipher.vector);
  return cipher.update(text, 'utf8', 'base64') + cipher.final('base64');
}

describe('cipher', () => {
  it.each(['', '5', 'exactly 16 bytes', 'ليلى & Lucía, 😀', '\uFEFFwith a mark', 'long '.repeat(20_000)])(
    'agrees with the platform on %.20j',
    async (text) => {
      expect(encipher(text)).toBe(platformCipher(text));
      expect(decipher(encipher(text))).toBe(text);
      expect(await decipherInBackground(encipher(text))).toBe(text);
    },
  );

  it('refuses what it did not make', () => {
    expect(() => decipher('no Base64!')).toThrow();
    expect(() => decipher(encipher('text').slice(0, -8))).toThrow();
  });
});
