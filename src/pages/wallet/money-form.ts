interface MoneyForm {
  /** Good for one request. */
  OneTimeKey?: string;
}

/**
 * The server's form, read again while the customer fills it in. It may have been sent already, without an answer: with
 * its old key it can't count twice.
 */
export const renewed = <Form extends MoneyForm>(next: Form, old: Form | undefined, isFilledIn: boolean): Form =>
  old && isFilledIn ? { ...next, OneTimeKey: old.OneTimeKey } : next;
