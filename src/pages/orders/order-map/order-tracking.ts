import { inject, signal } from '@angular/core';
import { OrderStatus, ShippingStatus } from '../../../common/enums.ts';
import type { DeliveryAgentTracking, FoodDeliveryOrderDetail } from '../../../records/orders.ts';
import { FoodDeliveryOrderService } from '../../../services/server/food-delivery-order.service.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { failureTexts, isHandled } from '../../../utility/asking/failures.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { makeReactive } from '../../../utility/reactive-record.ts';

const underWay: ShippingStatus[] = [
  ShippingStatus.NotYetShipped,
  ShippingStatus.Shipped,
  ShippingStatus.ReachedPickupLocation,
  ShippingStatus.OrderPickedUp,
  ShippingStatus.ReachedDropLocation,
];

const last: OrderStatus[] = [OrderStatus.Complete, OrderStatus.Cancelled, OrderStatus.Rejected];

export const isUnderWay = ({ FooddeliveryShippingStatusId }: FoodDeliveryOrderDetail) =>
  underWay.includes(FooddeliveryShippingStatusId);

/** An order whose changes templates follow: answers of the tracking write into it, and so does the cancellation page. */
export const liveOrder = (order: FoodDeliveryOrderDetail) =>
  makeReactive(
    order,
    'orderStatusId',
    'OrderStatus',
    'FooddeliveryShippingStatusId',
    'DeliveryAgentName',
    'DeliveryAgentId',
    'PaymentMethodStatus',
    'DeliveryOtp',
    'CanCancelOrder',
  );

/** Follows an order: asks for its state, writes the answer into the order, and asks again an interval later. */
export class OrderTracking {
  private readonly common = inject(CommonUtility);
  private readonly service = inject(FoodDeliveryOrderService);
  private readonly values = inject(AppVariables);
  private readonly answer = signal<DeliveryAgentTracking | undefined>(undefined);
  private run?: symbol;

  readonly latest = this.answer.asReadonly();

  /** `hasMoved` tells that the order has come further since the last answer, or has another agent. */
  constructor(private readonly answered: (tracking: DeliveryAgentTracking, hasMoved: boolean) => void) {}

  /** Goes on until nothing more can happen to the order, or the server refuses. A run before this one ends. */
  async start(order: FoodDeliveryOrderDetail): Promise<void> {
    const run = (this.run = Symbol());
    while (order.DeliveryAgentId != null) {
      const tracking = await this.updateOrderStatus(order);
      if (tracking === 'refused' || this.run !== run) return;
      if (tracking) this.apply(tracking, order);
      if (last.includes(order.orderStatusId)) return;
      await new Promise((resolve) => setTimeout(resolve, this.values.orderDetailsTrackingInterval));
      if (this.run !== run) return;
    }
  }

  stop(): void {
    this.run = undefined;
  }

  /** Nothing when the request or its answer got lost. */
  private updateOrderStatus(order: FoodDeliveryOrderDetail): Promise<DeliveryAgentTracking | 'refused' | undefined> {
    const request = this.service.trackDeliveryAgent(order.DeliveryAgentId!, order.Id);
    return this.common
      .ask(request, 'r')
      .catch((failure: unknown) => (failureTexts(failure).length || isHandled(failure) ? 'refused' : undefined));
  }

  private apply(tracking: DeliveryAgentTracking, order: FoodDeliveryOrderDetail): void {
    const { DeliveryAgentId, orderStatusId: OrderStatusId } = order;
    const last = this.answer() ?? { DeliveryAgentId, OrderStatusId };
    const hasMoved = tracking.OrderStatusId !== last.OrderStatusId || tracking.DeliveryAgentId !== last.DeliveryAgentId;
    order.orderStatusId = tracking.OrderStatusId;
    order.OrderStatus = tracking.OrderStatus;
    order.FooddeliveryShippingStatusId = tracking.ShipmentStatusId;
    order.DeliveryAgentName = tracking.DeliveryAgentName;
    order.DeliveryAgentId = tracking.DeliveryAgentId;
    order.PaymentMethodStatus = tracking.PaymentMethodStatus || order.PaymentMethodStatus;
    order.DeliveryOtp = tracking.DeliveryOtp || order.DeliveryOtp;
    this.answer.set(tracking);
    this.answered(tracking, hasMoved);
  }
}
