import { create, type Font } from 'fontkit';
import { readFileSync } from 'node:fs';

const loadFont = (writingSystem: string) => {
  const fileUrl = new URL(
    `../../node_modules/@fontsource-variable/rubik/files/rubik-${writingSystem}-wght-normal.woff2`,
    import.meta.url,
  );
  return create(readFileSync(fileUrl)) as Font;
};

const fonts: Record<string, Font> = {};
export const fontOf = (writingSystem: string, weight: number) =>
  (fonts[writingSystem + weight] ??= loadFont(writingSystem).getVariation({ wght: weight }));

/**
 * Converts a text to SVG path data, so that pictures need no installed fonts. `x` is the left end of the text, or the
 * right end if it is Arabic.
 */
export function textToPath(text: string, size: number, weight: number, x: number, y: number): string {
  const isArabic = /\p{Script=Arabic}/u.test(text);
  const font = fontOf(isArabic ? 'arabic' : 'latin', weight);
  const scale = size / font.unitsPerEm;
  const { glyphs, positions, advanceWidth } = font.layout(text);
  let glyphX = isArabic ? x - advanceWidth * scale : x;
  return glyphs
    .map((glyph, index) => {
      const { xAdvance, xOffset, yOffset } = positions[index];
      const path = glyph.path.scale(scale, -scale).translate(glyphX + xOffset * scale, y - yOffset * scale);
      glyphX += xAdvance * scale;
      return path.toSVG();
    })
    .join('');
}
