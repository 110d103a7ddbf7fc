import type { Texts } from './texts.ts';

/** Thrown when a request can't be fulfilled. Its message is for the customer. */
export class Refusal extends Error {
  readonly texts: Texts;
  readonly values: (string | number)[];
  /** Fields that the reply has besides the message, such as `Status`. */
  readonly extraFields: Record<string, unknown>;

  constructor(texts: Texts, values: (string | number)[] = [], extraFields: Record<string, unknown> = {}) {
    super(texts[0]);
    this.texts = texts;
    this.values = values;
    this.extraFields = extraFields;
  }
}

/** Runs an action. If the action refuses the request, the reply has the given `Status`. */
export function withRefusalStatus<Result>(Status: number, action: () => Result): Result {
  try {
    return action();
  } catch (refusal) {
    throw refusal instanceof Refusal ? new Refusal(refusal.texts, refusal.values, { Status }) : refusal;
  }
}

/** A refusal with HTTP status 400. The reply has its message in the field `errors[errorName]`. */
export class Http400Refusal extends Refusal {
  readonly errorName: string;

  constructor(errorName: string, texts: Texts, values: (string | number)[] = []) {
    super(texts, values);
    this.errorName = errorName;
  }
}

/** The customer has to sign in (401), or the account was deleted (410). */
export class NoAccess extends Error {
  readonly status: 401 | 410;

  constructor(status: 401 | 410) {
    super(`status ${status}`);
    this.status = status;
  }
}

/** Thrown when a request has the wrong format. Only a client with a fault sends such requests. */
export class BadRequest extends Error {}

/** Checks that a value from a request is a text. Returns an empty text if it is missing. */
export function textFromRequest(value: string | null | undefined): string {
  if (value && typeof value !== 'string') throw new BadRequest('A text was expected.');
  return value || '';
}
