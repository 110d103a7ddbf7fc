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
import { hasReason } from '../../../utility/asking/failures.ts';

const maxTextLength = 250;

export const emptyReview = {
  orderReviewModel: { productQuality: 0, price: 0, ReviewText: '' },
  orderReviewDelivery: { DeliveryTimeFrameRating: 0, CommunicationRating: 0, DeliveryReviewText: '' },
};
export type OrderReview = typeof emptyReview;

type FoodOrder = Pick<FoodDeliveryOrderDetail, 'DeliveryMethodId' | 'Id' | 'VendorId'>;
/** A food order, or a shop order with parcels. */
export type ReviewedOrder = FoodOrder | Pick<CustomerOrderDetail, 'Id' | 'Shipments'>;

/** How the order was delivered; undefined if the customer has picked it up. */
export function getDeliveryKind(order: ReviewedOrder): 'parcel' | 'rider' | undefined {
  if ('Shipments' in order) return 'parcel';
  return order.DeliveryMethodId === DeliveryMethod.HomeDelivery ? 'rider' : undefined;
}

/**
 * The form to review an order and its delivery. After a delivery by a rider, customers rate the delivery time and the
 * communication, and write a text about them. After a delivery by parcel, they rate only the delivery time.
 */
export function orderReviewForm(
  order: Signal<ReviewedOrder | undefined>,
  submit: () => Promise<void>,
): FieldTree<OrderReview> {
  const deliveryKind = () => order() && getDeliveryKind(order()!);
  const requireStars = (path: SchemaPath<number>, name: string) =>
    min(path, 1, { message: `orderDetails.rating.${name}` });
  const requireText = (path: SchemaPath<string>) => {
    const message = 'reviews.fields.reviewtext.required';
    required(path, { message });
    pattern(path, /\S/, { message });
    maxLength(path, maxTextLength);
  };
  return form(
    signal(emptyReview),
    ({ orderReviewDelivery: delivery, orderReviewModel: review }) => {
      requireStars(review.productQuality, 'productquality.required');
      requireStars(review.price, 'price.required');
      requireText(review.ReviewText);
      hidden(delivery, { when: () => !deliveryKind() });
      min(delivery.DeliveryTimeFrameRating, 1, {
        message: () =>
          `orderDetails.rating.${deliveryKind() === 'parcel' ? 'productdeliverytimeframe' : 'delivery.experience.rating'}.required`,
      });
      hidden(delivery.CommunicationRating, { when: () => deliveryKind() === 'parcel' });
      hidden(delivery.DeliveryReviewText, { when: () => deliveryKind() === 'parcel' });
      requireStars(delivery.CommunicationRating, 'communication.rating.required');
      requireText(delivery.DeliveryReviewText);
    },
    { submission: { action: submit } },
  );
}

export function toReviewRequest(order: ReviewedOrder, orderReview: OrderReview): AddOrderReview {
  const { orderReviewDelivery: delivery, orderReviewModel: review } = orderReview;
  const commonFields = {
    orderId: order.Id,
    DeliveryTimeFrameRating: delivery.DeliveryTimeFrameRating,
    PriceRating: review.price,
    QualityRating: review.productQuality,
    ReviewText: review.ReviewText,
  };
  if (!('VendorId' in order)) return commonFields;
  return {
    ...commonFields,
    VendorId: order.VendorId,
    CommunicationRating: delivery.CommunicationRating,
    DeliveryReviewText: delivery.DeliveryReviewText || null,
  };
}

/**
 * Whether a review was saved although sending it has failed, because only the reply was lost. `order` is the order as it
 * is now. If the server has refused the review, the order has another one, written on another device.
 */
export const isReviewSaved = (failure: unknown, order: { isOrderReviewSubmitted: boolean } | undefined) =>
  !hasReason(failure) && !!order?.isOrderReviewSubmitted;
