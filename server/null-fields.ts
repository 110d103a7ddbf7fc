import type { Answer } from './api.ts';
import { decrypt, encryptJson } from './cipher.ts';

/** Replaces all lists and records at a certain depth by null. Entries of a list have the same depth as the list. */
function nullAtDepth(value: unknown, depth: number): unknown {
  if (typeof value !== 'object' || value === null) return value;
  if (depth === 0) return null;
  if (Array.isArray(value)) return value.map((entry) => nullAtDepth(entry, depth));
  return Object.fromEntries(Object.entries(value).map(([key, field]) => [key, nullAtDepth(field, depth - 1)]));
}

/** Decrypts the record or list in a field. Returns undefined if the field contains anything else. */
function decryptRecord(field: unknown): unknown {
  if (typeof field !== 'string') return undefined;
  try {
    const value: unknown = JSON.parse(decrypt(field));
    return typeof value === 'object' ? value : undefined;
  } catch {
    return undefined;
  }
}

/**
 * Replaces lists and records at a certain depth by null, even in encrypted fields, so that tests can check how the app
 * copes with that. Depth 0: the fields of the body.
 */
export function withNullsAtDepth({ status, body }: Answer, depth: number): Answer {
  if (typeof body !== 'object' || body === null || Array.isArray(body))
    return { status, body: nullAtDepth(body, depth) };
  const fields = Object.entries(body).map(([key, field]) => {
    const record = decryptRecord(field);
    return [key, record && depth ? encryptJson(nullAtDepth(record, depth)) : nullAtDepth(record ?? field, depth)];
  });
  return { status, body: Object.fromEntries(fields) };
}
