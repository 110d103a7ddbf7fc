import { inject, signal } from '@angular/core';
import type { DeliveryAgentTracking, FoodDeliveryOrderDetail } from '../../records/orders.ts';
import { FoodDeliveryOrderService } from '../../services/food-delivery-order.service.ts';
import { AppVariables } from '../../utility/app-variables.ts';
import { CommonUtility } from '../../utility/common-utility.ts';
import { OrderStatus, ShippingStatus } from '../../utility/enums.ts';
import { live } from '../../utility/record.ts';

const underWay: ShippingStatus[] = [
  ShippingStatus.NotYetShipped,
  ShippingStatus.Shipped,
  ShippingStatus.ReachedPickupLocation,
  ShippingStatus.OrderPickedUp,
  ShippingStatus.ReachedDropLocation,
];

export const isUnderWay = ({ FooddeliveryShippingStatusId }: FoodDeliveryOrderDetail) =>
  underWay.includes(FooddeliveryShippingStatusId);

/** An order whose changes templates follow: answers of the tracking write into it, and so does the cancellation page. */
export const liveOrder = (order: FoodDeliveryOrderDetail) =>
  live(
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

  /** Goes on until the order has arrived or a request fails. A run before this one ends. */
  async start(order: FoodDeliveryOrderDetail): Promise<void> {
    const run = (this.run = Symbol());
    while (order.DeliveryAgentId != null) {
      const tracking = await this.updateOrderStatus(order);
      if (!tracking || this.run !== run) return;
      this.apply(tracking, order);
      if (tracking.OrderStatusId === OrderStatus.Complete) return;
      await new Promise((resolve) => setTimeout(resolve, this.values.orderDetailsTrackingInterval));
      if (this.run !== run) return;
    }
  }

  stop(): void {
    this.run = undefined;
  }

  private updateOrderStatus(order: FoodDeliveryOrderDetail): Promise<DeliveryAgentTracking | undefined> {
    const request = this.service.trackDeliveryAgent(order.DeliveryAgentId!, order.Id);
    return this.common.ask(request, 'r').catch(() => undefined);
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
