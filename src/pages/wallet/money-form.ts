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
 * Returns the newly loaded form. If the customer has already entered something in the old form, the new one gets its
 * key. So if both are sent, the money moves only once.
 */
export const keepUsedKey = <Form extends MoneyForm>(next: Form, old: Form | undefined, hasInput: boolean): Form =>
  old && hasInput ? { ...next, OneTimeKey: old.OneTimeKey } : next;

/**
 * Sends forms that move money. If a form gets no reply and the customer sends the same values again, they are sent with
 * the same key, so that the money moves only once.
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
