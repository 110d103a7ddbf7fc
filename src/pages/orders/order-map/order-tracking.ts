import { inject, signal } from '@angular/core';
import { OrderStatus, ShippingStatus } from '../../../common/enums.ts';
import type { DeliveryAgentTracking, FoodDeliveryOrderDetail } from '../../../records/orders.ts';
import { FoodDeliveryOrderService } from '../../../services/server/food-delivery-order.service.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { failureTexts, isHandled } from '../../../utility/asking/failures.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { makeReactive } from '../../../utility/reactive-record.ts';

const trackedStatuses: ShippingStatus[] = [
  ShippingStatus.NotYetShipped,
  ShippingStatus.Shipped,
  ShippingStatus.ReachedPickupLocation,
  ShippingStatus.OrderPickedUp,
  ShippingStatus.ReachedDropLocation,
];

const finalStatuses: OrderStatus[] = [OrderStatus.Complete, OrderStatus.Cancelled, OrderStatus.Rejected];

export const canBeTracked = ({ FooddeliveryShippingStatusId }: FoodDeliveryOrderDetail) =>
  trackedStatuses.includes(FooddeliveryShippingStatusId);

/**
 * Makes some fields of an order reactive. When `OrderTracking` or the cancellation page changes such a field, the
 * templates that show it are updated.
 */
export const makeOrderReactive = (order: FoodDeliveryOrderDetail) =>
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

/** Asks the server for the status of an order at regular intervals, and updates the order. */
export class OrderTracking {
  private readonly common = inject(CommonUtility);
  private readonly service = inject(FoodDeliveryOrderService);
  private readonly values = inject(AppVariables);
  private readonly answer = signal<DeliveryAgentTracking | undefined>(undefined);
  private currentRun?: symbol;

  readonly latestAnswer = this.answer.asReadonly();

  /** `hasChanged` is true if the order has another status or another delivery agent than before. */
  constructor(private readonly onAnswer: (tracking: DeliveryAgentTracking, hasChanged: boolean) => void) {}

  /**
   * Tracks the order until it is completed, cancelled or rejected. Ends earlier if the order has no delivery agent, or
   * if the server refuses a request. Only one order is tracked at a time: a new call ends the previous one.
   */
  async start(order: FoodDeliveryOrderDetail): Promise<void> {
    const run = (this.currentRun = Symbol());
    while (order.DeliveryAgentId != null) {
      const tracking = await this.updateOrderStatus(order);
      if (tracking === 'refused' || this.currentRun !== run) return;
      if (tracking) this.applyTracking(tracking, order);
      if (finalStatuses.includes(order.orderStatusId)) return;
      await new Promise((resolve) => setTimeout(resolve, this.values.orderDetailsTrackingInterval));
      if (this.currentRun !== run) return;
    }
  }

  stop(): void {
    this.currentRun = undefined;
  }

  /** Loads the status. Returns 'refused' if the server refuses, and undefined if the request or its answer was lost. */
  private updateOrderStatus(order: FoodDeliveryOrderDetail): Promise<DeliveryAgentTracking | 'refused' | undefined> {
    const request = this.service.trackDeliveryAgent(order.DeliveryAgentId!, order.Id);
    return this.common
      .ask(request, 'r')
      .catch((failure: unknown) => (failureTexts(failure).length || isHandled(failure) ? 'refused' : undefined));
  }

  private applyTracking(tracking: DeliveryAgentTracking, order: FoodDeliveryOrderDetail): void {
    const { DeliveryAgentId, orderStatusId: OrderStatusId } = order;
    const oldAnswer = this.answer() ?? { DeliveryAgentId, OrderStatusId };
    const hasChanged =
      tracking.OrderStatusId !== oldAnswer.OrderStatusId || tracking.DeliveryAgentId !== oldAnswer.DeliveryAgentId;
    order.orderStatusId = tracking.OrderStatusId;
    order.OrderStatus = tracking.OrderStatus;
    order.FooddeliveryShippingStatusId = tracking.ShipmentStatusId;
    order.DeliveryAgentName = tracking.DeliveryAgentName;
    order.DeliveryAgentId = tracking.DeliveryAgentId;
    order.PaymentMethodStatus = tracking.PaymentMethodStatus || order.PaymentMethodStatus;
    order.DeliveryOtp = tracking.DeliveryOtp || order.DeliveryOtp;
    this.answer.set(tracking);
    this.onAnswer(tracking, hasChanged);
  }
}
