import { Injectable, signal } from '@angular/core';

/** Remembers whether the customer has tried to send the form. Fields show their errors only from then on. */
@Injectable()
export class FormErrors {
  readonly areShown = signal(false);
}
