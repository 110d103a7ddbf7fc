import type { Texts } from './texts.ts';

/** Why something cannot be done, in words for the customer. Thrown where the reason is found. */
export class Refusal extends Error {
  readonly texts: Texts;
  readonly values: (string | number)[];
  /** Goes out beside the text: a `Status`, or fields that have to be null. */
  readonly extraFields: Record<string, unknown>;

  constructor(texts: Texts, values: (string | number)[] = [], extraFields: Record<string, unknown> = {}) {
    super(texts[0]);
    this.texts = texts;
    this.values = values;
    this.extraFields = extraFields;
  }
}

/** Does something whose refusals all go out with one status. */
export function refuseWithStatus<Result>(Status: number, action: () => Result): Result {
  try {
    return action();
  } catch (refusal) {
    throw refusal instanceof Refusal ? new Refusal(refusal.texts, refusal.values, { Status }) : refusal;
  }
}

/** The same as HTTP 400 with the texts in a named list, for those actions whose callers read one. */
export class Http400Refusal extends Refusal {
  readonly errorName: string;

  constructor(errorName: string, texts: Texts, values: (string | number)[] = []) {
    super(texts, values);
    this.errorName = errorName;
  }
}

/** The caller has to sign in first (401), or the account is gone (410). */
export class NoAccess extends Error {
  readonly status: 401 | 410;

  constructor(status: 401 | 410) {
    super(`status ${status}`);
    this.status = status;
  }
}

/** A request that does not keep to the interface. The tests see it; a customer never should. */
export class BadRequest extends Error {}

/** A text that has arrived, or none. Its type only says what should have arrived. */
export function requestText(value: string | null | undefined): string {
  if (value && typeof value !== 'string') throw new BadRequest('A text was expected.');
  return value || '';
}
