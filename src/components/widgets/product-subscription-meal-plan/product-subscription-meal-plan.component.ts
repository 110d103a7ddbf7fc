import { Component, inject, input } from '@angular/core';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import type { ProductDaywiseDescription } from '../../../records/subscription.ts';
import { IONIC } from '../../kit.ts';
import { SHARED } from '../../shared.ts';

@Component({
  selector: 'app-product-subscription-meal-plan',
  template: `
    <app-app-header
      titleText="date.wise.meal.plan"
      [toShowTitle]="true"
      [toShowFilterCloseButton]="true"
      (closeFilter)="close()"
    />
    <ion-content class="counter">
      <main class="page single stack">
        @for (meal of mealPlanList(); track $index) {
          <section class="panel" dir="auto">
            <h2>{{ meal.Weekday }}</h2>
            <p>{{ meal.ShortDescription }}</p>
          </section>
        }
      </main>
    </ion-content>
  `,
  imports: [IONIC, SHARED],
})
export class ProductSubscriptionMealPlanComponent {
  readonly mealPlanList = input.required<readonly ProductDaywiseDescription[]>();

  private readonly overlay = inject(IonModalToken);

  protected close(): void {
    void this.overlay.dismiss();
  }
}
