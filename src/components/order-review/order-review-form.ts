/*
 * Builds the signal form for an order review and turns its value into the record for the server.
 * The empty value gives both the starting state and the type, the rules are attached to its paths,
 * and the submit action comes from the caller. Which rules count depends on the order signal, so
 * the form follows a change of order.
 */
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
import type { AddOrderReview, FoodDeliveryOrderDetail } from '../../records/orders.ts';
import { DeliveryMethod } from '../../utility/enums.ts';

const mostLetters = 250;

/** The empty form. */
export const unsaid = {
  orderReviewModel: { productQuality: 0, price: 0, ReviewText: '' },
  orderReviewDelivery: { DeliveryTimeFrameRating: 0, CommunicationRating: 0, DeliveryReviewText: '' },
};
export type OrderReview = typeof unsaid;

export type Reviewed = Pick<FoodDeliveryOrderDetail, 'DeliveryMethodId' | 'Id' | 'VendorId'>;

/** What a customer says about an order and its delivery. Only an order that was brought has a delivery to speak about. */
export function orderReviewForm(
  order: Signal<Pick<Reviewed, 'DeliveryMethodId'> | undefined>,
  action: () => Promise<void>,
): FieldTree<OrderReview> {
  // Zero stars means not rated yet: the starting 0 fails the minimum of 1. The name completes a
  // label key, as in "orderDetails.rating.price.required".
  const stars = (path: SchemaPath<number>, name: string) => min(path, 1, { message: `orderDetails.rating.${name}` });
  // A text of spaces passes `required`, so the pattern also asks for one visible character. Both
  // failures carry the same message.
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
      // Hidden fields don't count towards validity, so an order that is taken away needs no
      // delivery ratings. While the order is undefined, the delivery part is hidden too.
      hidden(delivery, { when: () => order()?.DeliveryMethodId !== DeliveryMethod.HomeDelivery });
      stars(delivery.DeliveryTimeFrameRating, 'delivery.experience.rating.required');
      stars(delivery.CommunicationRating, 'communication.rating.required');
      words(delivery.DeliveryReviewText);
    },
    { submission: { action } },
  );
}

/**
 * Hidden delivery fields are sent as well: left untouched, the ratings go out as 0 and the empty
 * text as null.
 */
export function toSend({ Id, VendorId }: Reviewed, said: OrderReview): AddOrderReview {
  const { orderReviewDelivery: delivery, orderReviewModel: review } = said;
  return {
    orderId: Id,
    DeliveryTimeFrameRating: delivery.DeliveryTimeFrameRating,
    PriceRating: review.price,
    QualityRating: review.productQuality,
    ReviewText: review.ReviewText,
    VendorId,
    CommunicationRating: delivery.CommunicationRating,
    DeliveryReviewText: delivery.DeliveryReviewText || null,
  };
}
