import { Component, inject, input, linkedSignal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { IonRadio } from '@ionic/angular/ion-radio';
import { IonRadioGroup } from '@ionic/angular/ion-radio-group';
import { LabelnamePipe } from '../../../components/pipes/labelname.pipe.ts';
import type { FilterChip } from '../../../utility/app-variables.ts';

/**
 * Lets the customer choose how to sort the vendors. The dialog returns the id of the chosen option, or "clear" if the
 * customer wants no sorting.
 */
@Component({
  selector: 'app-sort-sheet',
  template: `
    <div class="page stack">
      <h2 id="sort">{{ 'name.sort' | labelname }}</h2>
      <ion-radio-group aria-labelledby="sort" [value]="selectedOption()" (ionChange)="selectOption($event)">
        @for (option of chip().option; track option.id) {
          @if (option.isOptionShow) {
            <ion-radio class="choice" justify="space-between" [value]="option.id">{{
              option.text | labelname
            }}</ion-radio>
          }
        }
      </ion-radio-group>
      <div class="row">
        <ion-button fill="outline" (click)="ClearFilter()">{{ 'FoodDelivery.ClearFilter' | labelname }}</ion-button>
        <ion-button [disabled]="selectedOption() === undefined" (click)="applyFilter()">
          {{ 'FoodDelivery.ApplyFilter' | labelname }}
        </ion-button>
      </div>
    </div>
  `,
  styles: `
    ion-button {
      flex: 1;
    }
    ion-radio {
      padding-block: 0;
    }
  `,
  imports: [IonButton, IonRadio, IonRadioGroup, LabelnamePipe],
  host: { class: 'ion-content-scroll-host' }, // a swipe scrolls the dialog, and closes it only at its top
})
export class SortSheetComponent {
  readonly chip = input.required<FilterChip>();
  readonly initialOption = input<number>();

  private readonly overlay = inject(IonModalToken);
  protected readonly selectedOption = linkedSignal(() => this.initialOption());

  protected selectOption(event: CustomEvent<{ value: number }>): void {
    this.selectedOption.set(event.detail.value);
  }

  protected ClearFilter(): void {
    void this.overlay.dismiss('clear');
  }

  protected applyFilter(): void {
    void this.overlay.dismiss(this.selectedOption());
  }
}
