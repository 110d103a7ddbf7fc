import { Component, ElementRef, afterRenderEffect, computed, contentChildren, inject, input } from '@angular/core';
import { FORM_FIELD } from '@angular/forms/signals';
import { LabelnamePipe } from '../pipes/labelname.pipe.ts';
import { FormErrors } from './form-errors.ts';

let fieldCount = 0;

/** Shows a form control with its name above and its error below, and links both to the control for screen readers. */
@Component({
  selector: 'app-field',
  template: `
    @if (name()) {
      <label class="field-name" [id]="id + '-name'" [attr.for]="id">
        {{ name() | labelname }}
        @if (state()?.required()) {
          <span class="star" aria-hidden="true">*</span>
        }
      </label>
    }
    <ng-content />
    <div class="below">
      @if (error(); as text) {
        <p class="error" role="alert" [id]="id + '-error'">{{ text | labelname }}</p>
      }
      @if (counter() !== undefined) {
        <small>
          <bdi dir="ltr">{{ letterCount() }} / {{ state()?.maxLength?.() }}</bdi>
        </small>
      }
    </div>
  `,
  styleUrl: './field.component.css',
  host: { '[class.wrong]': '!!error()' },
  imports: [LabelnamePipe],
})
export class FieldComponent {
  /** The key of the label above the control. */
  readonly name = input('');
  /** Shows a letter counter below the field, such as "12 / 200". */
  readonly counter = input<'' | 'typed'>(); // '' counts the letters that are left, 'typed' those already typed
  /**
   * The key of the message for an error that the page has found. It is shown only if the form itself has found no
   * error.
   */
  readonly errorKey = input('');

  private readonly formErrors = inject(FormErrors, { optional: true });
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly controls = contentChildren(FORM_FIELD, { descendants: true });
  /** The control of this field, not of a field inside it, such as the country of a phone number. */
  private readonly control = computed(() =>
    this.controls().find(({ element }) => element.closest('app-field') === this.host),
  );

  protected readonly id = `field-${++fieldCount}`;
  protected readonly state = computed(() => this.control()?.state());
  protected readonly error = computed(
    () => (this.formErrors?.areShown() && this.state()?.errors()[0]?.message) || this.errorKey(),
  );
  protected readonly letterCount = computed(() => {
    const { maxLength, value } = this.state() ?? {};
    const typedCount = String(value?.() ?? '').length;
    return this.counter() === 'typed' ? typedCount : (maxLength?.() ?? 0) - typedCount;
  });

  constructor() {
    afterRenderEffect({ write: () => this.labelForScreenReaders(!!this.name(), !!this.error()) });
  }

  /**
   * Links the name and the error to the control for screen readers. The `input` itself can be inside another component,
   * such as a password field.
   */
  private labelForScreenReaders(hasName: boolean, isWrong: boolean): void {
    const element = this.control()?.element ?? this.host;
    const textInputSelector = 'input:not([type=hidden]), textarea';
    const innerControl = element.querySelector(textInputSelector) ?? element.querySelector('[role=radiogroup], button');
    const control = element.matches(`${textInputSelector}, ion-radio-group`) ? element : (innerControl ?? element);
    if (hasName) {
      control.id = this.id;
      // For a button, screen readers also read its own text, which is the chosen value.
      control.setAttribute('aria-labelledby', `${this.id}-name ${control.matches('button') ? this.id : ''}`.trim());
    }
    // A button beside the control, such as the one that shows a password, is described by the field's name.
    if (hasName) element.querySelector('.tool')?.setAttribute('aria-describedby', `${this.id}-name`);
    control.ariaInvalid = isWrong ? 'true' : null;
    if (isWrong) control.setAttribute('aria-describedby', `${this.id}-error`);
    else control.removeAttribute('aria-describedby');
  }
}
