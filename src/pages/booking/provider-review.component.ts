import { Component, computed, input } from '@angular/core';
import { SHARED } from '../../components/shared.ts';
import type { ProviderReview } from '../../records/booking.ts';

@Component({
  selector: 'app-provider-review',
  template: `
    @let one = review();
    <article class="review">
      <h3>
        <bdi>{{ one.ByCustomerName }}</bdi>
      </h3>
      <dl class="pairs">
        @for (subject of subjects(); track subject.name) {
          <dt>{{ subject.name | labelname }}</dt>
          <dd><app-score [value]="subject.stars" /></dd>
        }
      </dl>
      <p>
        <b>{{ 'ServiceBooking.BookingType.review' | labelname }}:&nbsp;</b>
        <bdi class="written">{{ one.ReviewText }}</bdi>
      </p>
    </article>
  `,
  imports: [SHARED],
})
export class ProviderReviewComponent {
  readonly review = input.required<ProviderReview>();

  protected readonly subjects = computed(() => {
    const { CommunicationRating, DeliveryTimeFrameRating, PriceRating, QualityRating } = this.review();
    return Object.entries({ QualityRating, DeliveryTimeFrameRating, PriceRating, CommunicationRating }).map(
      ([name, stars]) => ({ name: `ServiceBooking.BookingType.${name}`, stars }),
    );
  });
}
