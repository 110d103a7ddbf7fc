import { Service, inject } from '@angular/core';
import { tap, type Observable } from 'rxjs';
import { AppVariables } from '../../utility/app-variables.ts';
import { isUnanswered, retryUntilAnswered } from '../../utility/asking/retry-until-answered.ts';

interface MoneyForm {
  /** The key for this request. The server accepts it only once. Some servers send no key. */
  OneTimeKey?: string;
}

/**
 * Takes over a form that was loaded again. If the customer has filled it in, the old key is kept: the form may have
 * been sent already without a reply, and with the same key it can't count twice.
 */
export const keepUsedKey = <Form extends MoneyForm>(next: Form, old: Form | undefined, isFilledIn: boolean): Form =>
  old && isFilledIn ? { ...next, OneTimeKey: old.OneTimeKey } : next;

/**
 * Sends forms that move money. If there is no reply, a form with a key is sent again. The same form gets the same key,
 * also after the page was opened again, so the server can recognise it and doesn't carry it out twice.
 */
@Service()
export class MoneyForms {
  private readonly values = inject(AppVariables);
  /** The forms without a reply yet, by customer and content. */
  private readonly unansweredForms = new Map<string, MoneyForm>();

  send<Form extends MoneyForm, Reply>(
    content: object,
    form: Form,
    sendForm: (form: Form) => Observable<Reply>,
  ): Observable<Reply> {
    if (!form.OneTimeKey) return sendForm(form);
    const key = JSON.stringify([this.values.customerId, content]);
    const firstForm = (this.unansweredForms.get(key) ?? form) as Form;
    this.unansweredForms.set(key, firstForm);
    return sendForm(firstForm).pipe(
      retryUntilAnswered(),
      tap({
        next: () => this.unansweredForms.delete(key),
        error: (failure) => isUnanswered(failure) || this.unansweredForms.delete(key),
      }),
    );
  }
}
