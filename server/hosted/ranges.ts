/**
 * Reads the header "Range" of a request. `from` and `to` are the first and the last requested byte. Undefined means
 * that the whole file has to be sent, and null that the file has no such bytes.
 */
export function byteRange(header: string | undefined, length: number): { from: number; to: number } | null | undefined {
  const [, first, last] = /^bytes=(\d*)-(\d*)$/.exec(header ?? '') ?? [];
  if (!first && !last) return undefined;
  // "bytes=-500" asks for the last 500 bytes.
  const from = first ? Number(first) : Math.max(0, length - Number(last));
  const to = Math.min(first && last ? Number(last) : length, length - 1);
  return from <= to ? { from, to } : null;
}
