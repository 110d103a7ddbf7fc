import type { AddOrderReview, FoodDeliveryOrderDetail } from '../../records/orders.ts';
import { DeliveryMethod } from '../../utility/enums.ts';
import { record } from '../../utility/record.ts';

class OrderReview extends record(() => ({ productQuality: 0, price: 0, ReviewText: null as string | null })) {}

class DeliveryReview extends record(() => ({
  DeliveryTimeFrameRating: 0,
  CommunicationRating: 0,
  DeliveryReviewText: null as string | null,
})) {}

/** What a customer says about an order and its delivery, and what is still missing. */
export class OrderReviewForm extends record(() => ({
  orderQualityReviewRequired: false,
  orderPriceReviewRequired: false,
  orderReviewTextRequired: false,
  deliveryExperienceReviewRequired: false,
  communicationRatingReviewRequired: false,
  deliveryReviewTextRequired: false,
})) {
  readonly orderReviewModel = new OrderReview();
  readonly orderReviewDelivery = new DeliveryReview();

  /** Only an order that was brought has a delivery to speak about. */
  validataReviewForm({ DeliveryMethodId }: Pick<FoodDeliveryOrderDetail, 'DeliveryMethodId'>): boolean {
    const { orderReviewDelivery: delivery, orderReviewModel: order } = this;
    const wasBrought = DeliveryMethodId === DeliveryMethod.HomeDelivery;
    const missing = {
      orderQualityReviewRequired: !order.productQuality,
      orderPriceReviewRequired: !order.price,
      orderReviewTextRequired: !order.ReviewText?.trim(),
      deliveryExperienceReviewRequired: wasBrought && !delivery.DeliveryTimeFrameRating,
      communicationRatingReviewRequired: wasBrought && !delivery.CommunicationRating,
      deliveryReviewTextRequired: wasBrought && !delivery.DeliveryReviewText?.trim(),
    };
    Object.assign(this, missing);
    return !Object.values(missing).some(Boolean);
  }

  toSend({ Id, VendorId }: Pick<FoodDeliveryOrderDetail, 'Id' | 'VendorId'>): AddOrderReview {
    const { orderReviewDelivery: delivery, orderReviewModel: order } = this;
    return {
      orderId: Id,
      DeliveryTimeFrameRating: delivery.DeliveryTimeFrameRating,
      PriceRating: order.price,
      QualityRating: order.productQuality,
      ReviewText: order.ReviewText ?? '',
      VendorId,
      CommunicationRating: delivery.CommunicationRating,
      DeliveryReviewText: delivery.DeliveryReviewText,
    };
  }
}
