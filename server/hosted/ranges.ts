/** The bytes of a file that are asked for, `to` included; null when it has none there. Undefined stands for all. */
export function byteRange(header: string | undefined, length: number): { from: number; to: number } | null | undefined {
  const [, first, last] = /^bytes=(\d*)-(\d*)$/.exec(header ?? '') ?? [];
  if (!first && !last) return undefined;
  const from = first ? Number(first) : Math.max(0, length - Number(last));
  const to = Math.min(first && last ? Number(last) : length, length - 1);
  return from <= to ? { from, to } : null;
}
