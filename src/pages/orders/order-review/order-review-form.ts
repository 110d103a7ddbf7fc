import type { Signal } from '@angular/core';
import { signal } from '@angular/core';
import {
  form,
  hidden,
  maxLength,
  min,
  pattern,
  required,
  type FieldTree,
  type SchemaPath,
} from '@angular/forms/signals';
import { DeliveryMethod } from '../../../common/enums.ts';
import type { AddOrderReview, CustomerOrderDetail, FoodDeliveryOrderDetail } from '../../../records/orders.ts';

const mostLetters = 250;

/** The empty form. */
export const unsaid = {
  orderReviewModel: { productQuality: 0, price: 0, ReviewText: '' },
  orderReviewDelivery: { DeliveryTimeFrameRating: 0, CommunicationRating: 0, DeliveryReviewText: '' },
};
export type OrderReview = typeof unsaid;

type FromVendor = Pick<FoodDeliveryOrderDetail, 'DeliveryMethodId' | 'Id' | 'VendorId'>;
/** An order that a vendor has made, or one that has come in parcels. */
export type Reviewed = FromVendor | Pick<CustomerOrderDetail, 'Id' | 'Shipments'>;

/** How it came to the customer; undefined when the customer has fetched it. */
export function cameBy(order: Reviewed): 'parcel' | 'rider' | undefined {
  if ('Shipments' in order) return 'parcel';
  return order.DeliveryMethodId === DeliveryMethod.HomeDelivery ? 'rider' : undefined;
}

/** What a customer says about an order and its delivery: everything of a rider, of parcels only whether they came in time. */
export function orderReviewForm(
  order: Signal<Reviewed | undefined>,
  action: () => Promise<void>,
): FieldTree<OrderReview> {
  const way = () => order() && cameBy(order()!);
  const stars = (path: SchemaPath<number>, name: string) => min(path, 1, { message: `orderDetails.rating.${name}` });
  const words = (path: SchemaPath<string>) => {
    const message = 'reviews.fields.reviewtext.required';
    required(path, { message });
    pattern(path, /\S/, { message });
    maxLength(path, mostLetters);
  };
  return form(
    signal(unsaid),
    ({ orderReviewDelivery: delivery, orderReviewModel: review }) => {
      stars(review.productQuality, 'productquality.required');
      stars(review.price, 'price.required');
      words(review.ReviewText);
      hidden(delivery, { when: () => !way() });
      min(delivery.DeliveryTimeFrameRating, 1, {
        message: () =>
          `orderDetails.rating.${way() === 'parcel' ? 'productdeliverytimeframe' : 'delivery.experience.rating'}.required`,
      });
      hidden(delivery.CommunicationRating, { when: () => way() === 'parcel' });
      hidden(delivery.DeliveryReviewText, { when: () => way() === 'parcel' });
      stars(delivery.CommunicationRating, 'communication.rating.required');
      words(delivery.DeliveryReviewText);
    },
    { submission: { action } },
  );
}

export function toSend(order: Reviewed, said: OrderReview): AddOrderReview {
  const { orderReviewDelivery: delivery, orderReviewModel: review } = said;
  const ofEvery = {
    orderId: order.Id,
    DeliveryTimeFrameRating: delivery.DeliveryTimeFrameRating,
    PriceRating: review.price,
    QualityRating: review.productQuality,
    ReviewText: review.ReviewText,
  };
  if (!('VendorId' in order)) return ofEvery;
  return {
    ...ofEvery,
    VendorId: order.VendorId,
    CommunicationRating: delivery.CommunicationRating,
    DeliveryReviewText: delivery.DeliveryReviewText || null,
  };
}
