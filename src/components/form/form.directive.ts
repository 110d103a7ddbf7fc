import { Directive, ElementRef, computed, inject, input } from '@angular/core';
import { submit, type FieldTree } from '@angular/forms/signals';
import { convertTypedDigits } from '../../common/typed-numbers.ts';
import { CommonUtility } from '../../utility/common-utility.ts';
import { Attempt } from '../../utility/messages/messages.ts';
import { FormErrors } from './form-errors.ts';

/**
 * Runs the form's `submission` when the customer taps its send button or presses Enter. Further taps are ignored until
 * the submission has ended. If fields are invalid, all errors are shown at once and the first invalid field gets the
 * focus. If sending fails, a message says why, and the fields keep their values.
 */
@Directive({
  selector: 'form[appForm]',
  exportAs: 'appForm',
  host: { novalidate: '', '(submit)': 'send($event)' },
  providers: [FormErrors],
})
export class FormDirective {
  readonly appForm = input.required<FieldTree<unknown>>();

  readonly element = inject<ElementRef<HTMLFormElement>>(ElementRef).nativeElement;
  private readonly attempt = new Attempt();
  private readonly common = inject(CommonUtility);
  private readonly errors = inject(FormErrors);
  readonly isSending = computed(() => this.appForm()().submitting());

  constructor() {
    convertTypedDigits(); // the start-up code calls this too, but the first form can open before that
  }

  protected async send(event: Event): Promise<void> {
    event.preventDefault();
    if (!this.isSending()) await this.attempt.run(() => this.submit());
  }

  private async submit(): Promise<void> {
    const form = this.appForm();
    this.errors.areShown.set(true);
    try {
      if (await submit(form)) {
        this.errors.areShown.set(false);
        form().reset(); // keeps the values, but they no longer count as changed by the customer
      } else {
        const invalidField = form().errorSummary()[0]?.fieldTree();
        const section = invalidField?.formFieldBindings()[0]?.element.closest('details');
        if (section) section.open = true; // a field inside a closed <details> can't get the focus
        invalidField?.focusBoundControl();
      }
    } catch (failure) {
      this.common.showFailure(failure);
    }
  }
}
