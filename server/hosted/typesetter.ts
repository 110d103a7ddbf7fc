import bidiFactory from 'bidi-js';
import type PDFDocument from 'pdfkit';
import { fontOf } from './text-to-path.ts';

type Document = InstanceType<typeof PDFDocument>;

interface Style {
  size?: number;
  weight?: number;
  colour?: string;
  /** Aligns the text with the end of its column. Amounts are written in this way. */
  isAtEnd?: boolean;
}

const writingSystems = ['latin', 'arabic', 'latin-ext', 'cyrillic', 'hebrew'];
/** The package exports the function itself, although its type declarations say that it is a default export. */
const bidi = (bidiFactory as unknown as typeof bidiFactory.default)();

interface TextPart {
  text: string;
  writingSystem: string;
}

/** Finds a writing system whose font has the character. The one of the previous character is preferred. */
function writingSystemOf(character: string, previous: string): string {
  const hasGlyph = (candidate: string) => fontOf(candidate, 400).hasGlyphForCodePoint(character.codePointAt(0)!);
  return [previous, ...writingSystems].find(hasGlyph) ?? previous;
}

/**
 * Splits a text into parts with one font and one direction each, in the order in which they are drawn from left to
 * right.
 */
function splitIntoParts(text: string): TextPart[] {
  const embedding = bidi.getEmbeddingLevels(text, 'auto');
  const parts: (TextPart & { level: number })[] = [];
  for (const index of bidi.getReorderedIndices(text, embedding)) {
    const level = embedding.levels[index];
    const last = parts.at(-1);
    const character = (level % 2 && bidi.getMirroredCharacter(text[index])) || text[index];
    const writingSystem = writingSystemOf(character, last?.writingSystem ?? writingSystems[0]);
    // The PDF library reverses all Arabic and Hebrew texts, so it gets their characters in reverse order.
    const isReversed = writingSystem === 'arabic' || writingSystem === 'hebrew';
    if (last?.writingSystem !== writingSystem || last.level !== level)
      parts.push({ text: character, writingSystem, level });
    else last.text = isReversed ? character + last.text : last.text + character;
  }
  return parts;
}

/** Writes text into a PDF, also in Arabic, Cyrillic or Hebrew. In right-to-left languages, the columns are mirrored. */
export class Typesetter {
  private readonly document: Document;
  private readonly isMirrored: boolean;

  constructor(document: Document, isMirrored: boolean) {
    this.document = document;
    this.isMirrored = isMirrored;
  }

  /**
   * Writes a text into the column from `from` to `to`. Both are distances from the side of the page where reading
   * starts. Returns the height of the text.
   */
  write(text: string, y: number, from: number, to: number, style: Style = {}): number {
    const { size = 10, weight = 400, colour = '#1c1b18', isAtEnd = false } = style;
    const { width } = this.document.page;
    const [left, right] = this.isMirrored ? [width - to, width - from] : [from, to];
    const lines = this.wrap(text, right - left, size, weight);
    this.document.fillColor(colour);
    lines.forEach((line, index) => {
      let x = isAtEnd === this.isMirrored ? left : right - this.widthOf(line, size, weight);
      for (const part of splitIntoParts(line)) {
        this.useFont(part.writingSystem, weight).text(part.text, x, y + index * size * 1.45, {
          features: [],
          lineBreak: false,
        });
        x += this.document.widthOfString(part.text, { features: [] });
      }
    });
    return lines.length * size * 1.45;
  }

  private wrap(text: string, width: number, size: number, weight: number): string[] {
    const lines = [''];
    for (const word of text.split(/\s+/).filter(Boolean)) {
      const longerLine = `${lines.at(-1)} ${word}`.trim();
      if (lines.at(-1) && this.widthOf(longerLine, size, weight) > width) lines.push(word);
      else lines[lines.length - 1] = longerLine;
    }
    return lines;
  }

  private widthOf(text: string, size: number, weight: number): number {
    this.document.fontSize(size);
    return splitIntoParts(text).reduce(
      (sum, part) => sum + this.useFont(part.writingSystem, weight).widthOfString(part.text, { features: [] }),
      0,
    );
  }

  private useFont(writingSystem: string, weight: number): Document {
    const font = fontOf(writingSystem, weight);
    // The PDF library tells fonts apart by name, so each weight of a font needs a name of its own.
    Object.defineProperty(font, 'postscriptName', { value: `Rubik-${writingSystem}-${weight}`, configurable: true });
    return this.document.font(font as never);
  }
}
