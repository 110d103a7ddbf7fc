import type { ApiReply } from '../src/records/envelope.ts';
import { decipher, encipher } from './cipher.ts';
import type { ActionName } from './contract.ts';
import { configuration, replies } from './replies.ts';

/** All that the demo server has, or no more than every operator's server sends: what is empty is missing then, or null. */
export type Mood = 'all' | 'least' | 'null';

interface Field {
  name: string;
  isSealed?: boolean;
  isOptional?: boolean;
  isNeeded?: boolean;
  /** Those of the record, or of each record in the list. */
  fields?: Field[];
}

/** Takes the fields of a form up to the end of their record. */
function take(tokens: string[]): Field[] {
  const fields: Field[] = [];
  for (let token = tokens.shift(); token && !/[\]}]/.test(token); token = tokens.shift()) {
    const last = fields.at(-1)!;
    if (token === '*') last.isSealed = true;
    else if (token === '?') last.isOptional = true;
    else if (token === '!') last.isNeeded = true;
    else if (/[[{]/.test(token)) last.fields = take(tokens);
    else fields.push({ name: token });
  }
  return fields;
}

const isEmpty = (value: unknown) =>
  value === undefined || value === null || value === '' || value === false || (Array.isArray(value) && !value.length);

function parsed(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return undefined;
  }
}

/** What is sent of a value; undefined for nothing. */
function sent(value: unknown, field: Field, mood: Mood): unknown {
  const { fields, isNeeded, isOptional, isSealed } = field;
  if (isEmpty(value)) return fields || isNeeded || isOptional ? undefined : value;
  if (isSealed) {
    const text = sent(decipher(value as string), { ...field, isSealed: false }, mood);
    return text === undefined ? undefined : encipher(text as string);
  }
  if (!fields || value === true || typeof value === 'number') return value;
  if (typeof value === 'string') {
    const record = parsed(value);
    if (record === undefined) return value; // a text in place of a record, such as the way to an online payment
    const rest = sent(record, field, mood);
    return rest === undefined ? undefined : JSON.stringify(rest);
  }
  if (Array.isArray(value)) {
    const entries = value.map((entry) => sent(entry, field, mood)).filter((entry) => entry !== undefined);
    return entries.length ? entries : undefined;
  }
  const given = value as Record<string, unknown>;
  const record: Record<string, unknown> = {};
  for (const inner of fields.filter(({ name }) => name in given)) {
    const rest = sent(given[inner.name], inner, mood);
    if (rest === undefined && inner.isNeeded) return undefined;
    if (rest !== undefined) record[inner.name] = rest;
    else if (mood === 'null') record[inner.name] = null;
  }
  return record;
}

function reduced(value: unknown, form: string, mood: Mood): unknown {
  const [whole] = take(`it${form}`.match(/\w+|[^\w\s]/g)!);
  return sent(value, whole, mood);
}

/** The same reply from a server that sends what every operator's does, and no more. */
export function promisedReply(action: ActionName, request: unknown, body: unknown, mood: Mood): unknown {
  if (mood === 'all') return body;
  const entry = replies[action];
  const form = typeof entry === 'string' ? entry : entry(request as never);
  if (form === '(nothing)' && !(body as ApiReply).e) return mood === 'null' ? null : {};
  if (form.startsWith('([')) return reduced(body, form.slice(1, -1), mood) ?? [];
  return form.startsWith('(') ? body : (reduced(body, `{${form} e? ErrorMessage?}`, mood) ?? {});
}

/** What somebody has set for the running server stays. */
export const promisedConfiguration = (document: object, own: object, mood: Mood): object =>
  mood === 'all' ? document : { ...(reduced(document, `{${configuration}}`, mood) as object), ...own };
