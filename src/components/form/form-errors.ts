import { Injectable, signal } from '@angular/core';

/**
 * Tells the fields of a form whether to show their errors: from the first attempt to send the form until it is sent.
 */
@Injectable()
export class FormErrors {
  readonly areShown = signal(false);
}
