import { Service, inject } from '@angular/core';
import { tap, type Observable } from 'rxjs';
import { AppVariables } from '../../utility/app-variables.ts';
import { isUnanswered, untilAnswered } from '../../utility/asking/until-answered.ts';

interface MoneyForm {
  /** Good for one request. Some servers give none. */
  OneTimeKey?: string;
}

/**
 * The server's form, read again while the customer fills it in. It may have been sent already, without an answer: with
 * its old key it can't count twice.
 */
export const renewed = <Form extends MoneyForm>(next: Form, old: Form | undefined, isFilledIn: boolean): Form =>
  old && isFilledIn ? { ...next, OneTimeKey: old.OneTimeKey } : next;

/**
 * Sends forms for money. One with a key goes out again when no answer comes, and for the same wish also from a page that
 * was opened anew: the server knows it by its key, and says what has become of it.
 */
@Service()
export class MoneyForms {
  private readonly values = inject(AppVariables);
  /** Those without an answer, by customer and wish. */
  private readonly open = new Map<string, MoneyForm>();

  send<Form extends MoneyForm, Reply>(
    wish: object,
    form: Form,
    ask: (form: Form) => Observable<Reply>,
  ): Observable<Reply> {
    if (!form.OneTimeKey) return ask(form);
    const name = JSON.stringify([this.values.customerId, wish]);
    const first = (this.open.get(name) ?? form) as Form;
    this.open.set(name, first);
    return ask(first).pipe(
      untilAnswered(),
      tap({
        next: () => this.open.delete(name),
        error: (failure) => isUnanswered(failure) || this.open.delete(name),
      }),
    );
  }
}
