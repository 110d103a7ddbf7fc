/*
 * Checks the file rules with plain values, so no device or server is involved. In the first four
 * tables the last column is the expected result.
 */
import { documentMediaType, fileName, encodeHeader, isAboveLimit, isAccepted } from './file-rules.ts';

const bytesPerMegabyte = 1024 ** 2;

// 15.4 rounds to 15 and passes, 15.5 rounds to 16 and is refused. 0.9 passes even a limit of 0.
it.each([
  [0, 4, false],
  [0.9, 0, false],
  [15.4, 15, false],
  [15.5, 15, true],
  [1023.9, 2000, false],
  [1.2 * 1024, 2000, true],
])('%d MB against a limit of %d: refused %s', (size, limit, isRefused) => {
  expect(isAboveLimit(size * bytesPerMegabyte, limit)).toBe(isRefused);
});

// A name without a dot has no extension, so "jpg" alone is refused.
it.each([
  ['IMG_7.JPEG', '', true],
  ['document', 'application/pdf', true],
  ['notes.txt', 'text/plain', false],
  ['jpg', '', false],
])('%j of type %j as a picture or PDF: %s', (name, type, isRight) => {
  expect(isAccepted({ name, type }, ['jpg', 'pdf'])).toBe(isRight);
});

it.each([
  ['scan.2024.pdf', 'application/pdf', 'application/pdf'],
  ['photo.jpg', 'image/jpeg', 'image/jpg'],
  ['scan', 'application/pdf', 'application/pdf'],
  ['scan.', 'image/png', 'image/png'],
])('%s of type %s is sent as %s', (name, type, sent) => expect(documentMediaType({ name, type })).toBe(sent));

it.each([
  ['https://market.example/files/1/invoice 7.pdf?page=1/2', 'invoice 7.pdf'],
  ['/c1/files/1/report', 'report'],
])('%s downloads as %s', (address, name) => expect(fileName(address)).toBe(name));

it.each(['résumé.pdf', '100%.pdf', 'سيرة.pdf', 'a\nb.pdf', 'plain name.pdf'])(
  'the header of %j can be sent',
  (name) => {
    const sent = new Headers({ fileName: encodeHeader(name) }).get('fileName')!;
    // Text containing "%" is itself encoded ("100%25.pdf"), so a "%" here always means encoded.
    expect(sent.includes('%') ? decodeURIComponent(sent) : sent).toBe(name);
  },
);
