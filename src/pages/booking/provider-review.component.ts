/*
 * Shows one customer's review of a provider: the name, four ratings as scores and the written
 * text. Everything is derived from the `review` input.
 */
import { Component, computed, input } from '@angular/core';
import { SHARED } from '../../components/shared.ts';
import type { ProviderReview } from '../../records/booking.ts';

@Component({
  selector: 'app-provider-review',
  template: `
    <article class="review">
      <h3>
        <bdi>{{ review().ByCustomerName }}</bdi>
      </h3>
      <dl class="pairs">
        @for (rating of ratings(); track rating.name) {
          <dt>{{ rating.name | labelname }}</dt>
          <dd><app-score [value]="rating.stars" /></dd>
        }
      </dl>
      <p>
        <b>{{ 'ServiceBooking.BookingType.review' | labelname }}:&nbsp;</b>
        <bdi class="written">{{ review().ReviewText }}</bdi>
      </p>
    </article>
  `,
  imports: [SHARED],
})
export class ProviderReviewComponent {
  readonly review = input.required<ProviderReview>();

  /**
   * The order of the rows comes from the object literal, not from the destructuring. The field
   * names also become label keys, such as "ServiceBooking.BookingType.PriceRating", so renaming a
   * field here would lose its label.
   */
  protected readonly ratings = computed(() => {
    const { CommunicationRating, DeliveryTimeFrameRating, PriceRating, QualityRating } = this.review();
    return Object.entries({ QualityRating, DeliveryTimeFrameRating, PriceRating, CommunicationRating }).map(
      ([name, stars]) => ({ name: `ServiceBooking.BookingType.${name}`, stars }),
    );
  });
}
