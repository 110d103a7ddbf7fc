import { Component, booleanAttribute, computed, inject, input } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { LabelnamePipe } from '../pipes/labelname.pipe.ts';
import { ButtonSpinnerComponent } from '../widgets/button-spinner/button-spinner.component.ts';
import { FormDirective } from './form.directive.ts';

/** The button that sends a form. It sends the form that contains it, or `targetForm` if it is outside of the form. */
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
  /** A label's key. */
  readonly label = input.required<string>();
  readonly targetForm = input<FormDirective>();
  /** If true, the button shows the spinner, even after the form has been sent. */
  readonly isBusy = input(false);
  readonly disabled = input(false, { transform: booleanAttribute });

  private readonly parentForm = inject(FormDirective, { optional: true });
  protected readonly form = computed(() => (this.targetForm() ?? this.parentForm)!);
}
