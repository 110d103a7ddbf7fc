import { Component, input } from '@angular/core';
import { IonTextarea } from '@ionic/angular/ion-textarea';
import type { FoodDeliveryOrderDetail } from '../../records/orders.ts';
import { DeliveryMethod } from '../../utility/enums.ts';
import { LabelnamePipe } from '../pipes/labelname.pipe.ts';
import { StarRatingComponent } from '../star-rating/star-rating.component.ts';
import type { OrderReviewForm } from './order-review-form.ts';

/** The review of a delivered order and of its delivery: the forms, or what was said. */
@Component({
  selector: 'app-order-review',
  templateUrl: './order-review.component.html',
  styleUrl: './order-review.component.css',
  imports: [IonTextarea, LabelnamePipe, StarRatingComponent],
  host: { class: 'stack' },
})
export class OrderReviewComponent {
  readonly order = input.required<FoodDeliveryOrderDetail>();
  readonly form = input.required<OrderReviewForm>();

  protected readonly HomeDelivery = DeliveryMethod.HomeDelivery;
  protected readonly mostLetters = 250;

  protected typed(event: Event): string {
    return (event.target as HTMLIonTextareaElement).value ?? '';
  }
}
