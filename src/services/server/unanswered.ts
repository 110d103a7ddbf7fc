import { Service, inject } from '@angular/core';
import { tap, type Observable } from 'rxjs';
import { AppVariables } from '../../utility/app-variables.ts';
import { isUnanswered, untilAnswered } from '../../utility/asking/until-answered.ts';

/**
 * Forms that carry a key or a code which counts once. When no answer came, the same wish goes out as the same form again,
 * also from a page that was opened anew: the server knows it by that, and says what has become of it.
 */
@Service()
export class Unanswered {
  private readonly values = inject(AppVariables);
  private readonly forms = new Map<string, object>();

  /** As the wish went out before; undefined when that was answered. */
  form<Form extends object>(wish: object): Form | undefined {
    return this.forms.get(this.name(wish)) as Form | undefined;
  }

  send<Form extends object, Reply>(
    wish: object,
    form: Form,
    ask: (form: Form) => Observable<Reply>,
  ): Observable<Reply> {
    const name = this.name(wish);
    const sent = this.form<Form>(wish) ?? form;
    this.forms.set(name, sent);
    return ask(sent).pipe(
      untilAnswered(),
      tap({
        next: () => this.forms.delete(name),
        error: (failure) => isUnanswered(failure) || this.forms.delete(name),
      }),
    );
  }

  private name(wish: object): string {
    return JSON.stringify([this.values.customerId, wish]);
  }
}
