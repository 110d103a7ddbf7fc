import type { ApiReply } from '../src/records/envelope.ts';
import { decrypt, encrypt } from './cipher.ts';
import type { ActionName } from './contract.ts';
import { configurationFormat, replyFormats } from './replies.ts';

/**
 * How much the replies contain. "all": everything. "least": only the fields that every operator's server sends. "null":
 * like "least", but with null for missing fields.
 */
export type ReplyCompleteness = 'all' | 'least' | 'null';

interface Field {
  name: string;
  isEncrypted?: boolean;
  /** If the field is empty or false, it is left out. */
  isOptional?: boolean;
  /** If the field is empty, the whole record is left out. */
  isRequired?: boolean;
  /** The fields of the record, or of each record in the list. */
  fields?: Field[];
}

/** Reads the fields of a record from the tokens of a format, up to the closing bracket. */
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

/** Reduces a value to the fields of its format. Returns undefined if nothing is left. */
function reduceValue(value: unknown, field: Field, completeness: ReplyCompleteness): unknown {
  const { fields, isRequired, isOptional, isEncrypted } = field;
  if (isEmpty(value)) return fields || isRequired || isOptional ? undefined : value;
  if (isEncrypted) {
    const text = reduceValue(decrypt(value as string), { ...field, isEncrypted: false }, completeness);
    return text === undefined ? undefined : encrypt(text as string);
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
  body: unknown,
  completeness: ReplyCompleteness,
): unknown {
  if (completeness === 'all') return body;
  const entry = replyFormats[action];
  const format = typeof entry === 'string' ? entry : entry(request as never);
  if (format === '(nothing)' && !(body as ApiReply).e) return completeness === 'null' ? null : {};
  if (format.startsWith('([')) return reduceToFormat(body, format.slice(1, -1), completeness) ?? [];
  return format.startsWith('(') ? body : (reduceToFormat(body, `{${format} e? ErrorMessage?}`, completeness) ?? {});
}

/** Reduces the configuration document, but keeps the values that a test has changed. */
export const reduceConfiguration = (document: object, changed: object, completeness: ReplyCompleteness): object =>
  completeness === 'all'
    ? document
    : { ...(reduceToFormat(document, `{${configurationFormat}}`, completeness) as object), ...changed };
