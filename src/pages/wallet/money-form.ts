import { Service, inject } from '@angular/core';
import { tap, type Observable } from 'rxjs';
import { AppVariables } from '../../utility/app-variables.ts';
import { isUnanswered, retryUntilAnswered } from '../../utility/asking/retry-until-answered.ts';

interface MoneyForm {
  /**
   * The server makes this key when it sends the empty form. If a form arrives twice with the same key, it counts only
   * once. Some servers send no key.
   */
  OneTimeKey?: string;
}

/**
 * Returns the newly loaded form. If the customer has already filled in the old form, the new one gets the old key. So
 * if both are sent, the money moves only once.
 */
export const keepUsedKey = <Form extends MoneyForm>(next: Form, old: Form | undefined, isFilledIn: boolean): Form =>
  old && isFilledIn ? { ...next, OneTimeKey: old.OneTimeKey } : next;

/**
 * Sends forms that move money. If a form with a key gets no reply, it is sent again with the same key, so that the
 * money moves only once. If the customer later enters the same values again, they are sent with that key, too.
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
    const customerAndContent = JSON.stringify([this.values.customerId, content]);
    const firstForm = (this.unansweredForms.get(customerAndContent) ?? form) as Form;
    this.unansweredForms.set(customerAndContent, firstForm);
    return sendForm(firstForm).pipe(
      retryUntilAnswered(),
      tap({
        next: () => this.unansweredForms.delete(customerAndContent),
        error: (failure) => isUnanswered(failure) || this.unansweredForms.delete(customerAndContent),
      }),
    );
  }
}
