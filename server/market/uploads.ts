/*
 * Turns uploaded text into bytes, decides from those bytes what kind of file it is, and fits the
 * file name to that kind. The functions don't call each other: the buffer from decodeFile suits
 * checkFile, and the kind that checkFile returns suits withExtension. Recognition rests on the
 * table of kinds, whose order is part of the logic.
 */
import { isUtf8 } from 'node:buffer';
import type { BrowserFileUpload } from '../../src/records/envelope.ts';
import { Refusal, textFromRequest } from '../refusal.ts';

/**
 * Latin-1 maps each character up to \xff to exactly one byte; UTF-8 would turn \xff into two bytes
 * and the signatures would not match. Content shorter than the signature doesn't match.
 */
const startsWith = (start: string) => (content: Buffer) =>
  content.subarray(0, start.length).equals(Buffer.from(start, 'latin1'));
const isZip = startsWith('PK\x03\x04');
const isOldOfficeFile = startsWith('\xd0\xcf\x11\xe0');

/**
 * The supported kinds of files. They are recognised by their content, because name and type could be wrong. The first
 * match counts.
 */
const fileKinds = {
  jpg: { type: 'image/jpeg', matches: startsWith('\xff\xd8\xff') },
  png: { type: 'image/png', matches: startsWith('\x89PNG\r\n\x1a\n') },
  gif: { type: 'image/gif', matches: startsWith('GIF8') },
  webp: {
    type: 'image/webp',
    matches: (content: Buffer) => startsWith('RIFF')(content) && content.includes('WEBP', 8),
  },
  pdf: { type: 'application/pdf', matches: startsWith('%PDF-') },
  docx: {
    type: 'application/vnd.openxmlformats-officedocument.wordprocessingml.document',
    // A zip archive stores the names of its entries uncompressed, so this finds the document part
    // without unpacking. This kind and xlsx must stay above zip, which matches the same files.
    matches: (content: Buffer) => isZip(content) && content.includes('word/document.xml'),
  },
  xlsx: {
    type: 'application/vnd.openxmlformats-officedocument.spreadsheetml.sheet',
    matches: (content: Buffer) => isZip(content) && content.includes('xl/workbook.xml'),
  },
  zip: { type: 'application/zip', matches: isZip },
  xls: {
    type: 'application/vnd.ms-excel',
    // Old Office files share one signature and keep their stream names in UTF-16, hence the
    // encoding. This must stay above doc, which accepts any file with that signature.
    matches: (content: Buffer) => isOldOfficeFile(content) && content.includes('Workbook', 0, 'utf16le'),
  },
  doc: { type: 'application/msword', matches: isOldOfficeFile },
  mp4: { type: 'video/mp4', matches: (content: Buffer) => content.subarray(4, 8).equals(Buffer.from('ftyp')) },
  webm: { type: 'video/webm', matches: startsWith('\x1a\x45\xdf\xa3') },
  txt: { type: 'text/plain; charset=utf-8', matches: (content: Buffer) => isUtf8(content) && !content.includes(0) },
};
export type FileKind = keyof typeof fileKinds;

const megabyte = 1024 * 1024;
const maxBytes = 15.5 * megabyte;

const tooLargeText = [
  'That file is too large. Choose one of up to {0} MB.',
  'Ese archivo pesa demasiado. Elige uno de hasta {0} MB.',
  'هذا الملف كبير جدًا. اختر ملفًا لا يتجاوز {0} ميغابايت.',
] as const;
const wrongKindText = [
  'We can’t use that kind of file. Choose one of these: {0}.',
  'No podemos usar ese tipo de archivo. Elige uno de estos: {0}.',
  'لا يمكننا استخدام هذا النوع من الملفات. اختر أحد هذه الأنواع: {0}.',
] as const;

/**
 * Returns the kind and its content type, or throws a Refusal. A file of exactly byteLimit bytes
 * still passes.
 */
export function checkFile(content: Buffer, accepted: readonly FileKind[], byteLimit = maxBytes) {
  // The unary plus drops a trailing zero, so the text says 15.5 for the default limit and 2, not
  // 2.0, for two megabytes.
  if (content.length > byteLimit) throw new Refusal(tooLargeText, [+(byteLimit / megabyte).toFixed(1)]);
  // Object.keys keeps the order of the table, so the more specific kinds win. A Word document
  // counts as docx and is refused where only zip is accepted.
  const kind = (Object.keys(fileKinds) as FileKind[]).find((name) => fileKinds[name].matches(content));
  // The length needs its own test because an empty buffer is valid UTF-8 without a zero byte and
  // would pass as txt.
  if (!content.length || !kind || !accepted.includes(kind)) throw new Refusal(wrongKindText, [accepted.join(', ')]);
  return { kind, type: fileKinds[kind].type };
}

/**
 * Keeps a name that already ends in the right extension, and otherwise replaces the last extension
 * or adds one: "photo.jpeg" becomes "photo.jpg" and "report" becomes "report.pdf". The comparison
 * is case-sensitive, so "a.PDF" becomes "a.pdf". A bare ".pdf" has nothing before the dot and
 * becomes "file.pdf".
 */
export const withExtension = (name: string, kind: FileKind) =>
  name.length > kind.length + 1 && name.endsWith(`.${kind}`) ? name : `${name.replace(/\.\w*$/, '') || 'file'}.${kind}`;

/** Decodes a file that a browser has sent as Base64 text or as a data URL. */
export function decodeFile({ Base64 }: Pick<BrowserFileUpload, 'Base64'>): Buffer {
  // A data URL has its content after the first comma. Plain Base64 has no comma, so indexOf gives
  // -1 and the slice starts at 0, which keeps the whole text.
  const text = textFromRequest(Base64);
  return Buffer.from(text.slice(text.indexOf(',') + 1), 'base64');
}
