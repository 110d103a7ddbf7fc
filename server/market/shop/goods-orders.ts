import { OrderStatus, ShippingStatus } from '../../../src/utility/enums.ts';
import type { FoodDeliveryOrderDetail } from '../../../src/records/orders.ts';
import { shippingMethods } from '../../data/shop.ts';
import { say, type LanguageId } from '../../texts.ts';
import { FoodOrderView } from '../food-order/food-order-view.ts';
import { FoodOrders, refunded, type FoodOrder, type OrderDraft } from '../food-order/food-orders.ts';
import { written } from '../money.ts';
import type { OrderView } from '../orders/order-book.ts';
import { isOff } from '../orders/order-status.ts';
import { methodName } from './goods-quote.ts';

const day = 24 * 60 * 60_000;

/** An order of the general shop: from several sellers, and by parcel. */
class GoodsOrderView extends FoodOrderView {
  override details(): FoodDeliveryOrderDetail {
    const { amounts, goods, payment } = this.order;
    const { sellers, shippingMethod } = goods!;
    const method = shippingMethods.find(({ system }) => system === shippingMethod)!;
    const details = super.details();
    return {
      ...details,
      DeliveryMethod: methodName(method, this.language),
      VendorName: sellers.join(', '),
      // There is room for one number and one address.
      VendorSettings: {
        AllowCustomersToContactVendors: sellers.length === 1,
        AllowCustomersToViewAddress: sellers.length === 1,
      },
      RewardPointsAmount: payment.fromPoints ? written(payment.fromPoints, amounts.currency) : null,
    };
  }
}

/** What customers have ordered in the general shop. */
export class GoodsOrders extends FoodOrders {
  protected override past(): FoodOrder[] {
    return [];
  }

  /** Parcels leave on the next day and are there a day later. */
  protected override way(_id: number, _draft: OrderDraft, now: number): Pick<FoodOrder, 'stages'> {
    const { Complete, Placed, ReadyForDelivery } = OrderStatus;
    const { Delivered, NotYetShipped, Shipped } = ShippingStatus;
    return {
      stages: [
        { status: Placed, shipping: NotYetShipped, at: now },
        { status: ReadyForDelivery, shipping: Shipped, at: now + day },
        { status: Complete, shipping: Delivered, at: now + 2 * day },
      ],
    };
  }

  protected override view(order: FoodOrder, language: LanguageId): OrderView {
    return new GoodsOrderView(this.market, this, order, language);
  }

  override move(order: FoodOrder, status: OrderStatus, reason?: string): void {
    const wasOff = isOff(this.stage(order).status);
    super.move(order, status, reason);
    if (wasOff || !isOff(status)) return;
    const { customerId, goods, id } = order;
    const message = say(refunded, this.market.customers.byId(customerId)!.language, id);
    this.market.rewardPoints.book(customerId, goods!.usedPoints - goods!.earnedPoints, message);
  }
}
