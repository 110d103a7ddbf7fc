/*
 * Adapts `OrderPage` to the deliveries of a meal subscription. The base class holds the order and
 * loads it; this class supplies the steps, the price summary and the rule for cancelling. Each
 * load goes through `getOrderDetail`, which clears the last failure, and `handleLoadFailure` keeps
 * the reason of a new one. Tracking data passes through `handleTracking`, which can also withdraw
 * the right to cancel.
 */
import { Component, computed, signal } from '@angular/core';
import { addIcons } from 'ionicons';
import { bicycle, checkmarkDone, closeCircleOutline, home, restaurant, thumbsUp } from 'ionicons/icons';
import { DeliveryMethod, OrderStatus, OrderType } from '../../../common/enums.ts';
import { IONIC } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import { DownloadBannerComponent } from '../../../components/widgets/download-banner/download-banner.component.ts';
import { OrderLineComponent } from '../../../components/widgets/order-line/order-line.component.ts';
import { OrderSummaryComponent } from '../../../components/widgets/order-summary/order-summary.component.ts';
import type { DeliveryAgentTracking, FoodDeliveryOrderDetail } from '../../../records/orders.ts';
import { OrderCashbackComponent } from '../order-cashback/order-cashback.component.ts';
import { OrderFactsComponent } from '../order-facts/order-facts.component.ts';
import { OrderMapComponent } from '../order-map/order-map.component.ts';
import { OrderPage } from '../order-page.ts';
import { OrderReviewComponent } from '../order-review/order-review.component.ts';
import { deliverySummary } from './delivery-summary.ts';

// Ionicons finds these by name, so an icon used in `allSteps` must be registered here too:
// "checkmark-done" needs `checkmarkDone`.
addIcons({ bicycle, checkmarkDone, closeCircleOutline, home, restaurant, thumbsUp });

const { Cancelled, Complete, InTransit, Pending, Placed, Processing, ReadyForDelivery, ToBeDelivered } = OrderStatus;

/**
 * In the order of progress. `Processing` has no step of its own.
 */
const allSteps = [
  { label: 'Order.Label.Placed', icon: 'checkmark-done', status: Placed },
  { label: 'Order.Label.Preparing', icon: 'restaurant', status: Pending },
  { label: 'Order.Label.ReadyForDelivery', icon: 'thumbs-up', status: ReadyForDelivery },
  { label: 'Order.Label.Intransist', icon: 'bicycle', status: InTransit },
  { label: 'Order.Label.Delivered', icon: 'home', status: Complete },
];

/** Shows one delivery of a meal subscription: its status and price, and after the delivery the review. */
@Component({
  selector: 'app-subscription-order-details',
  templateUrl: './subscription-order-details.page.html',
  styleUrl: './subscription-order-details.page.css',
  imports: [
    IONIC,
    SHARED,
    DownloadBannerComponent,
    OrderCashbackComponent,
    OrderFactsComponent,
    OrderLineComponent,
    OrderMapComponent,
    OrderReviewComponent,
    OrderSummaryComponent,
  ],
})
export class SubscriptionOrderDetailsPage extends OrderPage {
  protected readonly pageName = 'subscription-order-details';
  protected readonly hideLoaderAfterMs = 1400;
  protected readonly status = OrderStatus;
  /**
   * The reason is wrapped in an object, so that a failure whose reason is undefined still differs
   * from no failure.
   */
  protected readonly failure = signal<{ reason: unknown } | undefined>(undefined);
  /**
   * Needs a loaded order. A computed signal runs when it is first read, so creating it before the
   * order arrives does no harm, but reading it then throws.
   */
  protected readonly summary = computed(() =>
    deliverySummary(this.orderDetails()!, this.common.getLanguageResoureString('admin.livetracking.free')),
  );

  /**
   * A take-away order is never on the way, so it gets four of the five steps.
   */
  protected findSteps({ DeliveryMethodId }: FoodDeliveryOrderDetail) {
    return allSteps.filter(({ status }) => status !== InTransit || DeliveryMethodId !== DeliveryMethod.TakeAway);
  }

  override async getOrderDetail(id: number): Promise<void> {
    // Cleared before the request, so that a repeated load doesn't start with the failure of the
    // previous one.
    this.failure.set(undefined);
    await super.getOrderDetail(id);
  }

  protected handleLoadFailure(reason: unknown): void {
    this.failure.set({ reason });
  }

  protected override handleTracking(tracking: DeliveryAgentTracking, hasChanged: boolean): void {
    super.handleTracking(tracking, hasChanged);
    // Once tracking reports `Pending`, the order can't be cancelled any more, whatever it said
    // when it was loaded. The order must be there by then.
    if (tracking.OrderStatusId === Pending) this.orderDetails()!.CanCancelOrder = false;
  }

  /**
   * Both the flag and the status must allow it. A subscription with status `ToBeDelivered` can be
   * cancelled but not one with `Placed`; for other order types it is the other way round.
   */
  protected canCancel({ CanCancelOrder, OrderTypeId, orderStatusId }: FoodDeliveryOrderDetail): boolean {
    const cancellableStatuses: OrderStatus[] =
      OrderTypeId === OrderType.Subscription ? [ToBeDelivered, Processing] : [Placed];
    return CanCancelOrder && cancellableStatuses.includes(orderStatusId);
  }

  /**
   * Rejected orders don't count here, unlike in `isCancelledOrRejected`.
   */
  protected isCancelled({ orderStatusId }: FoodDeliveryOrderDetail): boolean {
    return orderStatusId === Cancelled;
  }
}
