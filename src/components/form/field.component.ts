import { Component, ElementRef, afterRenderEffect, computed, contentChildren, inject, input } from '@angular/core';
import { FORM_FIELD } from '@angular/forms/signals';
import { LabelnamePipe } from '../pipes/labelname.pipe.ts';
import { FormPress } from './form-press.ts';

let count = 0;

/** A control with its name above it and what is wrong below it, on the screen and for screen readers. */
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
  /** Shows how many letters are left of those that the text may have, or how many are typed. */
  readonly counts = input<'' | 'typed'>();
  /** The label that says what is wrong with a control that belongs to no form. */
  readonly fault = input('');

  private readonly form = inject(FormPress, { optional: true });
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly controls = contentChildren(FORM_FIELD, { descendants: true });
  /** A field may hold others, such as the country of a phone number: theirs are not its own. */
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

  /** A control may stand within a component, such as a password with its button. */
  private describe(hasName: boolean, isWrong: boolean): void {
    const place = this.control()?.element ?? this.host;
    const typed = 'input:not([type=hidden]), textarea';
    const control = place.matches(`${typed}, ion-radio-group`)
      ? place
      : (place.querySelector(typed) ?? place.querySelector('[role=radiogroup], button') ?? place);
    if (hasName) {
      control.id = this.id;
      // A button says what is chosen, too.
      control.setAttribute('aria-labelledby', `${this.id}-name ${control.matches('button') ? this.id : ''}`.trim());
    }
    // A button beside the control, such as the eye of a password, says whose it is.
    if (hasName) place.querySelector('.tool')?.setAttribute('aria-describedby', `${this.id}-name`);
    control.ariaInvalid = isWrong ? 'true' : null;
    if (isWrong) control.setAttribute('aria-describedby', `${this.id}-error`);
    else control.removeAttribute('aria-describedby');
  }
}
