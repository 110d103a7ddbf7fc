import { concatMap, type MonoTypeOperatorFunction } from 'rxjs';
import type { ApiReply, Encrypted } from '../../records/envelope.ts';
import type { AnyParts } from '../../records/parts.ts';
import { decipher, decipherInBackground } from '../store/cipher.ts';

/** The fields of a reply that hold more than a text to show. */
export type PayloadField<Reply> = {
  [Name in keyof Reply]-?: 'holds' extends keyof NonNullable<Reply[Name]>
    ? Name
    : NonNullable<Reply[Name]> extends object
      ? Name
      : never;
}[keyof Reply];

/**
 * Why the server has refused; empty when it has not. Status codes mean something else in every action, and an
 * `ErrorMessage` beside a payload is no refusal.
 */
export function refusal(reply: object): string {
  const { e, ErrorMessage, r } = reply as { e?: string | null; ErrorMessage?: string | null; r?: unknown };
  const reason = e || (isEmpty(r) && ErrorMessage) || '';
  try {
    return decipher(reason); // some actions encipher it too
  } catch {
    return reason;
  }
}

const isEmpty = (field: unknown) => (Array.isArray(field) ? !field.length : !field);

/** For `askByStatus`, where `ResponseStatus` tells the outcome. Some servers write it as a text. */
export const byResponseStatus = (_status: number, { ResponseStatus }: ApiReply) => String(ResponseStatus) === 'true';

/** Whether the status lets a field count. Without a status, or with nothing in the field, only a reason can refuse it. */
export const isPayloadValid = (reply: ApiReply, field: unknown) =>
  reply.Status == null || isEmpty(field) ? !refusal(reply) : Number(reply.Status) > 0;

/** What a field holds, whether it is still enciphered or not; undefined when it is absent or empty. */
export function readField<T>(field: Encrypted<T> | T | null | undefined): T | undefined {
  return typeof field === 'string' ? parsed<T>(decipher(field)) : (field ?? undefined);
}

const parsed = <T>(text: string) => (text ? ((JSON.parse(text) as T) ?? undefined) : undefined);

/** Opens the fields that have parts, and puts an empty list wherever one is absent, also when there is no reply at all. */
export function completeReply<Reply>(parts: object = {}): MonoTypeOperatorFunction<Reply> {
  return concatMap(async (reply) => {
    if (Array.isArray(parts)) return completeValue(reply, parts) as Reply;
    const fields = (typeof reply === 'object' && reply ? reply : {}) as Record<string, unknown>;
    for (const [name, inside] of Object.entries(parts)) {
      const field = fields[name];
      fields[name] = completeValue(
        typeof field === 'string' ? parsed(await decipherInBackground(field)) : field,
        inside,
      );
    }
    return fields as Reply;
  });
}

/** The value with all its parts; undefined when it lacks a record that it cannot be without. */
export function completeValue(value: unknown, parts: AnyParts): unknown {
  if (Array.isArray(parts)) return completeList(value, parts as readonly AnyParts[]);
  if (typeof value !== 'object' || value === null) return undefined;
  const record = value as Record<string, unknown>;
  for (const [key, inside] of Object.entries(parts)) {
    const name = key.replace('?', '');
    const held = completeValue(record[name], inside);
    if (held === undefined && name === key) return undefined;
    record[name] = held ?? null;
  }
  return record;
}

function completeList(value: unknown, [inside]: readonly AnyParts[]): unknown[] {
  const entries: unknown[] = Array.isArray(value) ? value : [];
  return (inside ? entries.map((entry) => completeValue(entry, inside)) : entries).filter((entry) => entry != null);
}
