import { concatMap, type MonoTypeOperatorFunction } from 'rxjs';
import type { ApiReply, Encrypted } from '../../records/envelope.ts';
import type { AnyFieldsToFill } from '../../records/fields-to-fill.ts';
import { decrypt, decryptInBackground } from '../store/cipher.ts';

/**
 * The names of a reply's fields that contain data: records, lists and encrypted values. Plain texts, such as an error
 * message, and plain numbers are left out. An encrypted value is a text too, but its type has the key `holds`.
 */
export type PayloadField<Reply> = {
  [Name in keyof Reply]-?: 'holds' extends keyof NonNullable<Reply[Name]>
    ? Name
    : NonNullable<Reply[Name]> extends object
      ? Name
      : never;
}[keyof Reply];

/**
 * The server's reason for refusing a request; empty if the request wasn't refused. The reply's status is not used,
 * because its meaning differs between actions. An `ErrorMessage` counts only if the reply has no data in `r`.
 */
export function readRefusalReason(reply: object): string {
  const { e, ErrorMessage, r } = reply as { e?: string | null; ErrorMessage?: string | null; r?: unknown };
  const reason = e || (isEmpty(r) && ErrorMessage) || '';
  try {
    return decrypt(reason); // some actions encrypt the reason
  } catch {
    return reason;
  }
}

const isEmpty = (field: unknown) => (Array.isArray(field) ? !field.length : !field);

/**
 * Pass this function to `askByStatus` if the reply tells the outcome in `ResponseStatus`. Some servers send the text
 * "true" instead of a boolean.
 */
export const byResponseStatus = (_status: number, { ResponseStatus }: ApiReply) => String(ResponseStatus) === 'true';

/**
 * True if the server has accepted the request, so that `field` can be used. If the field has data and the reply has a
 * status, the status must be above 0. Otherwise the reply must contain no reason for a refusal.
 */
export const isPayloadValid = (reply: ApiReply, field: unknown) =>
  reply.Status == null || isEmpty(field) ? !readRefusalReason(reply) : Number(reply.Status) > 0;

export function readField<T>(field: Encrypted<T> | T | null | undefined): T | undefined {
  return typeof field === 'string' ? parseJson<T>(decrypt(field)) : (field ?? undefined);
}

const parseJson = <T>(text: string) => (text ? ((JSON.parse(text) as T) ?? undefined) : undefined);

/**
 * Decrypts the fields that `parts` names, and replaces missing lists by empty ones. For example, `{ r: [] }` says that
 * the field `r` is a list, and `[]` says that the whole reply is one.
 */
export function completeReply<Reply>(parts: object = {}): MonoTypeOperatorFunction<Reply> {
  return concatMap(async (reply) => {
    if (Array.isArray(parts)) return completeValue(reply, parts) as Reply;
    const fields = (typeof reply === 'object' && reply ? reply : {}) as Record<string, unknown>;
    for (const [name, nestedParts] of Object.entries(parts)) {
      const field = fields[name];
      fields[name] = completeValue(
        typeof field === 'string' ? parseJson(await decryptInBackground(field)) : field,
        nestedParts,
      );
    }
    return fields as Reply;
  });
}

/**
 * Adds the missing lists to a value. `parts` names its lists and nested records; a "?" at the end of a name marks a
 * record that can be missing. Returns undefined if a record without "?" is missing.
 */
export function completeValue(value: unknown, parts: AnyFieldsToFill): unknown {
  if (Array.isArray(parts)) return completeList(value, parts as readonly AnyFieldsToFill[]);
  if (typeof value !== 'object' || value === null) return undefined;
  const record = value as Record<string, unknown>;
  for (const [key, nestedParts] of Object.entries(parts)) {
    const name = key.replace('?', '');
    const completed = completeValue(record[name], nestedParts);
    if (completed === undefined && name === key) return undefined;
    record[name] = completed ?? null;
  }
  return record;
}

function completeList(value: unknown, [nestedParts]: readonly AnyFieldsToFill[]): unknown[] {
  const entries: unknown[] = Array.isArray(value) ? value : [];
  return (nestedParts ? entries.map((entry) => completeValue(entry, nestedParts)) : entries).filter(
    (entry) => entry != null,
  );
}
