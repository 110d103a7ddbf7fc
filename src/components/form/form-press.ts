import { Injectable, signal } from '@angular/core';

/** Whether the customer has tried to send the form around. Before that nothing is called missing. */
@Injectable()
export class FormPress {
  readonly isPressed = signal(false);
}
