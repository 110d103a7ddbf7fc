import { Component, booleanAttribute, computed, inject, input } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { LabelnamePipe } from '../pipes/labelname.pipe.ts';
import { ButtonSpinnerComponent } from '../widgets/button-spinner/button-spinner.component.ts';
import { FormDirective } from './form.directive.ts';

/** The button that sends the form around it, or `targetForm` if the button is outside of the form. */
@Component({
  selector: 'app-send',
  template: `
    <ion-button expand="block" type="submit" [form]="form().element" [disabled]="disabled()">
      @if (form().isSending() || isBusy()) {
        <app-button-spinner />
      } @else {
        {{ label() | labelname }}
      }
    </ion-button>
  `,
  imports: [ButtonSpinnerComponent, IonButton, LabelnamePipe],
})
export class SendComponent {
  /** The key of the label on the button. */
  readonly label = input.required<string>();
  readonly targetForm = input<FormDirective>();
  /** Shows the spinner while the page itself is busy, not only while the form is being sent. */
  readonly isBusy = input(false);
  readonly disabled = input(false, { transform: booleanAttribute });

  private readonly parentForm = inject(FormDirective, { optional: true });
  protected readonly form = computed(() => (this.targetForm() ?? this.parentForm)!);
}
