import type { ApiReply } from '../src/records/envelope.ts';
import { decrypt, encrypt } from './cipher.ts';
import type { ActionName } from './contract.ts';
import { configurationFormat, replyFormats } from './replies.ts';

/**
 * How much the replies contain. "all": everything. "least": only what every operator's server sends. "null": like
 * "least", but the empty fields that "least" leaves out are null.
 */
export type ReplyCompleteness = 'all' | 'least' | 'null';

interface Field {
  name: string;
  isEncrypted?: boolean;
  /** If the field is empty or false, it is left out. */
  isOptional?: boolean;
  /** If the field is empty or false, the record that contains it is left out. */
  isRequired?: boolean;
  /** If the field contains a record or a list of records: the fields of these records. */
  fields?: Field[];
}

/** Reads the fields of a record, written as described in `replies.ts`, up to its closing bracket. */
function parseFields(tokens: string[]): Field[] {
  const fields: Field[] = [];
  for (let token = tokens.shift(); token && !/[\]}]/.test(token); token = tokens.shift()) {
    const last = fields.at(-1)!;
    if (token === '*') last.isEncrypted = true;
    else if (token === '?') last.isOptional = true;
    else if (token === '!') last.isRequired = true;
    else if (/[[{]/.test(token)) last.fields = parseFields(tokens);
    else fields.push({ name: token });
  }
  return fields;
}

const isEmpty = (value: unknown) =>
  value === undefined || value === null || value === '' || value === false || (Array.isArray(value) && !value.length);

function parseJson(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return undefined;
  }
}

/**
 * Reduces the value of a field to what every operator's server sends. Returns undefined if the servers leave out the
 * field, for example because it is an empty list.
 */
function reduceValue(value: unknown, field: Field, completeness: ReplyCompleteness): unknown {
  const { fields, isRequired, isOptional, isEncrypted } = field;
  if (isEmpty(value)) return fields || isRequired || isOptional ? undefined : value;
  if (isEncrypted) {
    const reduced = reduceValue(decrypt(value as string), { ...field, isEncrypted: false }, completeness);
    return reduced === undefined ? undefined : encrypt(reduced as string);
  }
  if (!fields || value === true || typeof value === 'number') return value;
  if (typeof value === 'string') {
    const record = parseJson(value);
    if (record === undefined) return value; // a text instead of a record, such as a payment token
    const reduced = reduceValue(record, field, completeness);
    return reduced === undefined ? undefined : JSON.stringify(reduced);
  }
  if (Array.isArray(value)) {
    const entries = value
      .map((entry) => reduceValue(entry, field, completeness))
      .filter((entry) => entry !== undefined);
    return entries.length ? entries : undefined;
  }
  const source = value as Record<string, unknown>;
  const record: Record<string, unknown> = {};
  for (const child of fields.filter(({ name }) => name in source)) {
    const reduced = reduceValue(source[child.name], child, completeness);
    if (reduced === undefined && child.isRequired) return undefined;
    if (reduced !== undefined) record[child.name] = reduced;
    else if (completeness === 'null') record[child.name] = null;
  }
  return record;
}

function reduceToFormat(value: unknown, format: string, completeness: ReplyCompleteness): unknown {
  const [root] = parseFields(`root${format}`.match(/\w+|[^\w\s]/g)!);
  return reduceValue(value, root, completeness);
}

export function reduceReply(
  action: ActionName,
  request: unknown,
  reply: unknown,
  completeness: ReplyCompleteness,
): unknown {
  if (completeness === 'all') return reply;
  const entry = replyFormats[action];
  const describedFormat = typeof entry === 'string' ? entry : entry(request as never);
  const format = describedFormat.replace(/:\w+/g, '');
  if (format === '(nothing)' && !(reply as ApiReply).e) return completeness === 'null' ? null : {};
  if (format.startsWith('([')) return reduceToFormat(reply, format.slice(1, -1), completeness) ?? [];
  return format.startsWith('(') ? reply : (reduceToFormat(reply, `{${format} e? ErrorMessage?}`, completeness) ?? {});
}

/** Leaves out the settings that aren't in `configurationFormat`, except those that a test has changed. */
export const reduceConfiguration = (
  settings: object,
  settingsOfTest: object,
  completeness: ReplyCompleteness,
): object =>
  completeness === 'all'
    ? settings
    : { ...(reduceToFormat(settings, `{${configurationFormat}}`, completeness) as object), ...settingsOfTest };
