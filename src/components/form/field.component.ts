import { Component, ElementRef, afterRenderEffect, computed, contentChildren, inject, input } from '@angular/core';
import { FORM_FIELD } from '@angular/forms/signals';
import { LabelnamePipe } from '../pipes/labelname.pipe.ts';
import { FormPress } from './form-press.ts';

let count = 0;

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
      @if (wrong(); as text) {
        <p class="error" role="alert" [id]="id + '-error'">{{ text | labelname }}</p>
      }
      @if (counts() !== undefined) {
        <small>
          <bdi dir="ltr">{{ letters() }} / {{ state()?.maxLength?.() }}</bdi>
        </small>
      }
    </div>
  `,
  styleUrl: './field.component.css',
  host: { '[class.wrong]': '!!wrong()' },
  imports: [LabelnamePipe],
})
export class FieldComponent {
  /** A label's key. */
  readonly name = input('');
  /** Shows a counter below the field: how many letters may still be typed, or with "typed" how many there are. */
  readonly counts = input<'' | 'typed'>();
  /** The key of the error's label, for a control that belongs to no form. */
  readonly fault = input('');

  private readonly form = inject(FormPress, { optional: true });
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly controls = contentChildren(FORM_FIELD, { descendants: true });
  /**
   * Finds the control of this field only: a field can contain further fields, such as the country of a phone number.
   */
  private readonly control = computed(() =>
    this.controls().find(({ element }) => element.closest('app-field') === this.host),
  );

  protected readonly id = `field-${++count}`;
  protected readonly state = computed(() => this.control()?.state());
  protected readonly wrong = computed(
    () => (this.form?.isPressed() && this.state()?.errors()[0]?.message) || this.fault(),
  );
  protected readonly letters = computed(() => {
    const { maxLength, value } = this.state() ?? {};
    const typed = String(value?.() ?? '').length;
    return this.counts() === 'typed' ? typed : (maxLength?.() ?? 0) - typed;
  });

  constructor() {
    afterRenderEffect({ write: () => this.describe(!!this.name(), !!this.wrong()) });
  }

  /**
   * Writes name and error into the accessibility attributes of the control, which may lie inside a component of its
   * own.
   */
  private describe(hasName: boolean, isWrong: boolean): void {
    const place = this.control()?.element ?? this.host;
    const typed = 'input:not([type=hidden]), textarea';
    const control = place.matches(`${typed}, ion-radio-group`)
      ? place
      : (place.querySelector(typed) ?? place.querySelector('[role=radiogroup], button') ?? place);
    if (hasName) {
      control.id = this.id;
      // A button is also read with its own text, which is the chosen value.
      control.setAttribute('aria-labelledby', `${this.id}-name ${control.matches('button') ? this.id : ''}`.trim());
    }
    // A button beside the control, such as the one that shows a password, is read with the name of the field.
    if (hasName) place.querySelector('.tool')?.setAttribute('aria-describedby', `${this.id}-name`);
    control.ariaInvalid = isWrong ? 'true' : null;
    if (isWrong) control.setAttribute('aria-describedby', `${this.id}-error`);
    else control.removeAttribute('aria-describedby');
  }
}
