import { Directive, ElementRef, computed, inject, input } from '@angular/core';
import { submit, type FieldTree } from '@angular/forms/signals';
import { takeAllDigits } from '../../common/typed-numbers.ts';
import { CommonUtility } from '../../utility/common-utility.ts';
import { Attempt } from '../../utility/messages/messages.ts';
import { FormPress } from './form-press.ts';

/**
 * Sends a form by its own `submission`, by button or Enter, once at a time. What is wrong shows at all fields together,
 * and the first of them takes the focus. Whatever goes wrong on the way is said in words; what was typed stays.
 */
@Directive({
  selector: 'form[appForm]',
  exportAs: 'appForm',
  host: { novalidate: '', '(submit)': 'send($event)' },
  providers: [FormPress],
})
export class FormDirective {
  readonly appForm = input.required<FieldTree<unknown>>();

  readonly element = inject<ElementRef<HTMLFormElement>>(ElementRef).nativeElement;
  private readonly attempt = new Attempt();
  private readonly common = inject(CommonUtility);
  private readonly press = inject(FormPress);
  readonly isSending = computed(() => this.appForm()().submitting());

  constructor() {
    takeAllDigits(); // the first form may open before the rest of the start
  }

  protected async send(event: Event): Promise<void> {
    event.preventDefault();
    if (!this.isSending()) await this.attempt.run(() => this.submit());
  }

  private async submit(): Promise<void> {
    const form = this.appForm();
    this.press.isPressed.set(true);
    try {
      if (await submit(form)) {
        this.press.isPressed.set(false);
        form().reset(); // what is sent counts as unchanged
      } else {
        const wrong = form().errorSummary()[0]?.fieldTree();
        const chapter = wrong?.formFieldBindings()[0]?.element.closest('details');
        if (chapter) chapter.open = true; // nothing closed takes the focus
        wrong?.focusBoundControl();
      }
    } catch (failure) {
      this.common.showFailure(failure);
    }
  }
}
