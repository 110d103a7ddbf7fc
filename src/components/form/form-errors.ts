import { Injectable, signal } from '@angular/core';

/** Fields show their errors only after the customer has tried to send the form, and until it is sent. */
@Injectable()
export class FormErrors {
  readonly areShown = signal(false);
}
