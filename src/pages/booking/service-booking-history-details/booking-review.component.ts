import { Component, inject, input, output, signal } from '@angular/core';
import { form, min, required } from '@angular/forms/signals';
import { ApiResultStatus } from '../../../common/enums.ts';
import { SHARED } from '../../../components/shared.ts';
import type { ServiceBookingOrder, ServiceReviewModel } from '../../../records/booking.ts';
import { ServiceBookingService } from '../../../services/server/service-booking.service.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';

const unsaid = {
  QualityRating: 0,
  DeliveryTimeFrameRating: 0,
  PriceRating: 0,
  CommunicationRating: 0,
  ReviewText: '',
};

/** What the customer says of a completed booking: the form, or what was said. */
@Component({
  selector: 'app-booking-review',
  templateUrl: './booking-review.component.html',
  imports: [SHARED],
})
export class BookingReviewComponent {
  readonly booking = input.required<ServiceBookingOrder>();
  readonly given = input<ServiceReviewModel>();
  readonly sent = output();

  private readonly api = inject(ServiceBookingService);
  private readonly common = inject(CommonUtility);

  protected readonly ratings = [
    { name: 'QualityRating', label: 'orderDetails.rating.productquality' },
    { name: 'DeliveryTimeFrameRating', label: 'orderDetails.rating.productdeliverytimeframe' },
    { name: 'PriceRating', label: 'orderDetails.rating.price' },
    { name: 'CommunicationRating', label: 'orderDetails.rating.communicationrating' },
  ] as const;
  private readonly said = signal(unsaid);
  protected readonly form = form(
    this.said,
    (path) => {
      for (const { label, name } of this.ratings) min(path[name], 1, { message: `${label}.required` });
      required(path.ReviewText, { message: 'reviews.fields.reviewtext.required' });
    },
    { submission: { action: () => this.send() } },
  );

  private async send(): Promise<void> {
    const { OrderNo: orderNo, VendorCustomerId } = this.booking();
    const { CommunicationRating, DeliveryTimeFrameRating, PriceRating, QualityRating, ReviewText } = this.said();
    const review = { DeliveryTimeFrameRating, PriceRating, QualityRating, ReviewText, CommunicationRating };
    try {
      const { Status } = await this.common.ask(this.api.postOrderReview({ orderNo, ...review, VendorCustomerId }));
      if (Status !== ApiResultStatus.Success) throw undefined;
      this.common.showSuccessToast(this.common.getLanguageResoureString('Review successfully submitted'));
    } finally {
      this.sent.emit(); // the answer may be all that was lost
    }
  }
}
