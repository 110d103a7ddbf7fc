/*
 * Shows an existing review or collects a new one, made of four ratings and a text. The form writes
 * into `typedReview` and checks it; submitting runs `send`, which posts the values with the order
 * number and the provider's id from the booking. The parent supplies the question whether the
 * booking is already reviewed, and is told through `sent` when an attempt has ended.
 */
import { Component, inject, input, output, signal } from '@angular/core';
import { form, min, required } from '@angular/forms/signals';
import { ApiResultStatus } from '../../../common/enums.ts';
import { SHARED } from '../../../components/shared.ts';
import type { ServiceBookingOrder, ServiceReviewModel } from '../../../records/booking.ts';
import { ServiceBookingService } from '../../../services/server/service-booking.service.ts';
import { sendOnce } from '../../../utility/asking/send-once.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';

const emptyReview = {
  QualityRating: 0,
  DeliveryTimeFrameRating: 0,
  PriceRating: 0,
  CommunicationRating: 0,
  ReviewText: '',
};

/** The customer's review of a completed booking, or a form to write the review. */
@Component({
  selector: 'app-booking-review',
  templateUrl: './booking-review.component.html',
  imports: [SHARED],
})
export class BookingReviewComponent {
  readonly booking = input.required<ServiceBookingOrder>();
  readonly existingReview = input<ServiceReviewModel>();
  /** Asks the server whether the booking has already been reviewed. */
  readonly isReviewed = input.required<() => Promise<boolean>>();
  readonly sent = output();

  private readonly api = inject(ServiceBookingService);
  private readonly common = inject(CommonUtility);
  private readonly sendOnce = sendOnce();

  /**
   * Each name must be a key of `emptyReview`, because the form looks up its fields by these names.
   * Without `as const` the names would be plain strings, and that lookup would not compile.
   */
  protected readonly ratings = [
    { name: 'QualityRating', label: 'orderDetails.rating.productquality' },
    { name: 'DeliveryTimeFrameRating', label: 'orderDetails.rating.productdeliverytimeframe' },
    { name: 'PriceRating', label: 'orderDetails.rating.price' },
    { name: 'CommunicationRating', label: 'orderDetails.rating.communicationrating' },
  ] as const;
  private readonly typedReview = signal(emptyReview);
  protected readonly form = form(
    this.typedReview,
    (path) => {
      // Ratings start at 0, so a minimum of 1 makes the customer choose each of them. The message
      // key is built from the label, for example 'orderDetails.rating.price.required'.
      for (const { label, name } of this.ratings) min(path[name], 1, { message: `${label}.required` });
      required(path.ReviewText, { message: 'reviews.fields.reviewtext.required' });
    },
    { submission: { action: () => this.send() } },
  );

  /**
   * Failures are not caught here: they go on to the form's submission, after `sent` has fired.
   */
  private async send(): Promise<void> {
    const { OrderNo: orderNo, VendorCustomerId } = this.booking();
    const { CommunicationRating, DeliveryTimeFrameRating, PriceRating, QualityRating, ReviewText } = this.typedReview();
    const review = { DeliveryTimeFrameRating, PriceRating, QualityRating, ReviewText, CommunicationRating };
    try {
      // The first pair of brackets after `isReviewed` reads the input, the second asks the server.
      // If the review is already there, a success reply is made up in place of the lost one;
      // undefined means that no review was found.
      const request = this.sendOnce(this.api.postOrderReview({ orderNo, ...review, VendorCustomerId }), {
        findLostReply: async () => ((await this.isReviewed()()) ? { Status: ApiResultStatus.Success } : undefined),
      });
      const { Status } = await this.common.ask(request);
      // A reply with any other status counts as a failure, so the success message is skipped.
      if (Status !== ApiResultStatus.Success) throw undefined;
      this.common.showSuccessToast(this.common.getLanguageResoureString('Review successfully submitted'));
    } finally {
      // The page then loads the review again, also after a failure: perhaps the customer has sent one from another
      // device.
      this.sent.emit();
    }
  }
}
