/*
 * Shows one food delivery order and adds to `OrderPage` what this kind of order needs: progress
 * steps, a thank-you text after the checkout, and cancellation that can be limited by a countdown.
 * `startLiveUpdates` turns `showCancelBtn` on and starts the countdown, whose callback turns it
 * off again. `shownCancellationKind` combines that signal with the result of `cancellationKind`. A
 * confirmed cancellation stops the countdown, sends the request and then loads the order again,
 * whether the request succeeded or not.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { addIcons } from 'ionicons';
import { checkmarkDone, closeCircleOutline, home, thumbsUp } from 'ionicons/icons';
import { tap } from 'rxjs';
import { OrderStatus } from '../../../common/enums.ts';
import { IONIC } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import { DownloadBannerComponent } from '../../../components/widgets/download-banner/download-banner.component.ts';
import { OrderLineComponent } from '../../../components/widgets/order-line/order-line.component.ts';
import { OrderSummaryComponent } from '../../../components/widgets/order-summary/order-summary.component.ts';
import { summaryRows } from '../../../components/widgets/order-summary/summary-rows.ts';
import { ThanksComponent } from '../../../components/widgets/thanks/thanks.component.ts';
import { showFile } from '../../../platform/viewer.ts';
import type { DeliveryAgentTracking, FoodDeliveryOrderDetail } from '../../../records/orders.ts';
import { hasReason } from '../../../utility/asking/failures.ts';
import { Busy } from '../../../utility/busy.ts';
import { Dialogs } from '../../../utility/messages/dialogs.ts';
import { orderThanks } from '../../../utility/texts/order-thanks.ts';
import { OrderCashbackComponent } from '../order-cashback/order-cashback.component.ts';
import { OrderFactsComponent } from '../order-facts/order-facts.component.ts';
import { OrderMapComponent } from '../order-map/order-map.component.ts';
import { OrderPage } from '../order-page.ts';
import { OrderReviewComponent } from '../order-review/order-review.component.ts';
import { hasReached, isCancelledOrRejected, cancellationKind } from '../order-rules.ts';
import { Countdown } from './countdown.ts';

// Registers the icons under their kebab-case names too, so `checkmarkDone` can be used as
// 'checkmark-done' in `orderSteps`.
addIcons({ checkmarkDone, closeCircleOutline, home, thumbsUp });

const { Cancelled, Complete, Pending, Placed, ReadyForDelivery } = OrderStatus;

@Component({
  selector: 'app-food-delivery-order-details',
  templateUrl: './food-delivery-order-details.page.html',
  styleUrl: './food-delivery-order-details.page.css',
  imports: [
    IONIC,
    SHARED,
    DownloadBannerComponent,
    OrderCashbackComponent,
    OrderFactsComponent,
    OrderMapComponent,
    OrderReviewComponent,
    OrderSummaryComponent,
    OrderLineComponent,
    ThanksComponent,
  ],
})
export class FoodDeliveryOrderDetailsPage extends OrderPage {
  protected readonly pageName = 'order-details';
  protected readonly hideLoaderAfterMs = 1000;
  /**
   * In the order in which they are reached. The step labelled as delivered belongs to the status
   * `Complete`.
   */
  protected readonly orderSteps = [
    { label: 'Order.Label.Placed', icon: 'checkmark-done', status: Placed },
    { label: 'Order.Label.ReadyForDelivery', icon: 'thumbs-up', status: ReadyForDelivery },
    { label: 'Order.Label.Delivered', icon: 'home', status: Complete },
  ];
  private readonly dialogs = inject(Dialogs);

  /** Whether to thank the customer: true after the checkout, until the order is ready, cancelled or rejected. */
  protected readonly shouldThank = computed(() => {
    // While the order is still loading, it counts as neither ready nor ended, so the thanks appear
    // at once after a checkout.
    const order = this.orderDetails();
    const isReadyOrEnded = !!order && (isCancelledOrRejected(order) || hasReached(order, ReadyForDelivery));
    return !!this.state()?.backButtonFromCheckout && !isReadyOrEnded;
  });
  protected readonly thanksText = orderThanks(this.common);
  /**
   * The `!` relies on the template reading this only when the order is there. A computed signal
   * does nothing before it is first read.
   */
  protected readonly summaryRows = computed(() => summaryRows(this.orderDetails()!));
  protected readonly showCancelBtn = signal(false);
  protected readonly countdown = new Countdown(() => this.showCancelBtn.set(false));
  protected readonly isCancelReqSent = new Busy();
  /**
   * Only the kind 'countdown' depends on the button signal: with `showCancelBtn` false it becomes
   * undefined. Other kinds pass unchanged, and without an order the result is undefined as well.
   */
  protected readonly shownCancellationKind = computed(() => {
    const order = this.shownOrder();
    const kind = order && cancellationKind(order);
    return kind === 'countdown' && !this.showCancelBtn() ? undefined : kind;
  });

  override ionViewWillLeave(): void {
    super.ionViewWillLeave();
    // Ionic can keep a page alive after the customer has left it, so the countdown has to be ended
    // here and not when the page is destroyed.
    this.countdown.stop();
  }

  /**
   * Does nothing if the customer is already on another page, because the message and the
   * navigation would disturb that page. Otherwise it shows a message and leaves, since there is no
   * order to show. After a checkout, a failure is shown as such only if it has a reason.
   */
  protected handleLoadFailure(failure: unknown): void {
    if (!this.isInFront()) return;
    const { backButtonFromCheckout, backButtonFromOrderList } = this.state()!;
    // The order has just been placed. An error message would let the customer believe that it wasn't.
    if (backButtonFromCheckout && !hasReason(failure))
      this.common.populateAlert(this.thanksText, '', '', undefined, '');
    else this.common.showFailure(failure);
    // The message isn't waited for: the navigation starts right after it has been requested.
    if (backButtonFromOrderList) void this.stack.goBack('/food-delivery-order-list');
    else this.navigateToListPage();
  }

  /**
   * Only orders whose cancellation kind is 'countdown' get the button and the timer.
   */
  protected override startLiveUpdates(order: FoodDeliveryOrderDetail): void {
    super.startLiveUpdates(order);
    if (cancellationKind(order) !== 'countdown') return;
    // This must come before `start`. The callback of the countdown sets the signal to false, and
    // setting it to true afterwards would undo that.
    this.showCancelBtn.set(true);
    // A missing or non-numeric interval becomes 0: `Number(undefined)` is NaN, and `NaN || 0` is
    // 0. A text such as '60' becomes 60.
    this.countdown.start(Number(order.OrderSettings?.OrderCancellationIntervalInSeconds) || 0);
  }

  protected override handleTracking(tracking: DeliveryAgentTracking, hasChanged: boolean): void {
    super.handleTracking(tracking, hasChanged);
    const order = this.orderDetails()!;
    // Goes on only if the tracking reports `Pending` and `cancellationKind` finds no way to cancel
    // the order.
    if (tracking.OrderStatusId !== Pending || cancellationKind(order)) return;
    this.countdown.stop();
    order.CanCancelOrder = false;
  }

  protected async confirmCancellation(order: FoodDeliveryOrderDetail): Promise<void> {
    const text = (key: string) => this.common.getLanguageResoureString(key);
    const answer = await this.dialogs.ask({
      cssClass: 'my-custom-class',
      message: text('cancel.order.alert.message.Daywise'),
      buttons: [
        { text: text('common.no'), role: 'cancel', cssClass: 'secondary' },
        { text: text('common.yes'), role: 'yes' },
      ],
    });
    // Closing the dialog in any way other than with the yes button changes nothing. The page is
    // checked again because the customer may have left it while the dialog was open.
    if (answer === 'yes' && this.isInFront()) await this.cancelMyOrder(order);
  }

  private async cancelMyOrder(order: FoodDeliveryOrderDetail): Promise<void> {
    // Passed to `tap`, so it runs as soon as a reply arrives, before the code below looks at it. A
    // request that fails without a reply doesn't run it.
    const disableCancellation = () => {
      order.CanCancelOrder = false;
      this.showCancelBtn.set(false);
    };
    await this.isCancelReqSent.run(async () => {
      // Stopped before the request is sent, so that the countdown can't run out while the reply is
      // awaited.
      this.countdown.stop();
      try {
        const { r } = await this.common.ask(this.orders.cancelMyOrder(order.Id, null).pipe(tap(disableCancellation)));
        // A reply without a text in `r` counts as a failure. Throwing leads to the `catch` block,
        // so both cases are handled in one place.
        if (!r) throw undefined;
        this.common.showSuccessToast(r);
        void this.getOrderDetail(order.Id);
      } catch (failure) {
        // The server may have cancelled the order although the reply was lost. The reloaded status
        // decides: `Cancelled` is reported as a success, and anything else, including a reload
        // without an order, shows the first failure.
        const reloadedOrder = await this.reloadAfterFailure(order);
        if (reloadedOrder?.orderStatusId !== Cancelled) return this.common.showFailure(failure);
        this.common.showSuccessToast(this.common.getLanguageResoureString('order.cancel.message'));
      }
    });
  }

  /**
   * `path` is appended to `BaseURL` unchanged, so the slash between them must come from one of the
   * two.
   */
  protected viewProof(path: string): void {
    void showFile(this.values.BaseURL + path);
  }
}
