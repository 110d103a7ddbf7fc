import { Service, inject } from '@angular/core';
import { fromEvent, type Observable } from 'rxjs';
import { AppVariables } from '../app-variables.ts';
import { CommonUtility } from '../common-utility.ts';
import type { TypedForm } from './stored.ts';

/**
 * Keeps what customers were typing when the server ended their login, until they open the same form again. It is stored
 * on the device: no passwords, codes or numbers of accounts.
 */
@Service()
export class TypedForms {
  private readonly common = inject(CommonUtility);
  private readonly values = inject(AppVariables);

  /** The login ends now; what is open closes right after. */
  readonly loginEnds: Observable<Event> = fromEvent(window, 'loginends');

  keep(name: string, typed: TypedForm, event: Event): void {
    const isOwn = this.common.stored('lastCustomerId') === this.values.customerId; // another tab may have somebody else
    if (!isOwn || !Object.keys(typed).length) return;
    this.common.keep('typedForms', { ...this.common.stored('typedForms'), [name]: typed });
    event.preventDefault();
  }

  /** What was kept for the form, once. */
  take(name: string): TypedForm {
    const { [name]: typed, ...others } = this.common.stored('typedForms') ?? {};
    if (typed) this.common.keep('typedForms', others);
    return typed ?? {};
  }
}
