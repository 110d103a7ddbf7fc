import { Service, inject } from '@angular/core';
import { fromEvent, merge, type Observable } from 'rxjs';
import { AppVariables } from '../app-variables.ts';
import { CommonUtility } from '../common-utility.ts';
import type { TypedForm } from './stored.ts';

/**
 * If the server ends a login, or if the application has to be loaded again, this service stores what the customer has
 * typed in a form, and returns it when they open the form again. Never use it for passwords, codes or account numbers,
 * because the texts are stored on the device.
 */
@Service()
export class TypedForms {
  private readonly common = inject(CommonUtility);
  private readonly values = inject(AppVariables);

  /** Fires before the application is loaded again. */
  readonly restarts: Observable<Event> = fromEvent(window, 'restart');
  /** Fires before the open pages close because of a restart, or because the server has ended the login. */
  readonly pagesClose: Observable<Event> = merge(fromEvent(window, 'loginends'), this.restarts);

  /**
   * Stores what was typed in a form. The event comes from `pagesClose`: `preventDefault` tells its sender that something
   * was stored.
   */
  keep(name: string, typedForm: TypedForm, event: Event): void {
    // Another customer can have signed in already, in another tab of the browser.
    const { customerId } = this.values; // 0 for guests
    const isSameCustomer = !customerId || this.common.stored('lastCustomerId') === customerId;
    if (!isSameCustomer || !Object.keys(typedForm).length) return;
    this.common.keep('typedForms', { ...this.common.stored('typedForms'), [name]: typedForm });
    event.preventDefault();
  }

  take(name: string): TypedForm {
    const { [name]: typedForm, ...otherForms } = this.common.stored('typedForms') ?? {};
    if (typedForm) this.common.keep('typedForms', otherForms);
    return typedForm ?? {};
  }
}
