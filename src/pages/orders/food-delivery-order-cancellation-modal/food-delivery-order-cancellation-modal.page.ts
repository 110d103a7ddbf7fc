import { Component, computed, effect, inject, signal, untracked } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { tap } from 'rxjs';
import { OrderStatus } from '../../../common/enums.ts';
import { isZeroAmount } from '../../../common/money.ts';
import { IONIC } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import { Agreement, type Terms } from '../../../components/widgets/agreement/agreement.ts';
import { ChangedTermsComponent } from '../../../components/widgets/agreement/changed-terms.component.ts';
import { SubscriptionCardComponent } from '../../../components/widgets/subscription-card/subscription-card.component.ts';
import type { CancellationPreview, FoodDeliveryOrderDetail } from '../../../records/orders.ts';
import type { MealSubscription } from '../../../records/subscription.ts';
import { EventsService } from '../../../services/events.service.ts';
import { FoodDeliveryOrderService } from '../../../services/server/food-delivery-order.service.ts';
import { OrderService } from '../../../services/server/order.service.ts';
import { hasReason } from '../../../utility/asking/failures.ts';
import { sendOnce } from '../../../utility/asking/send-once.ts';
import { Busy } from '../../../utility/busy.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { Dialogs } from '../../../utility/messages/dialogs.ts';
import { inFront } from '../../../utility/pages/in-front.ts';
import { wait } from '../../../utility/pages/load-code.ts';
import { navigationState } from '../../../utility/pages/navigation-state.ts';
import { failureHandler } from '../../../utility/pages/failure-handler.ts';
import { pageCloser } from '../../../utility/pages/page-closer.ts';
import { Stack } from '../../../utility/pages/stack.ts';
import { refundRows } from './refund-rows.ts';

/** The navigation state: the order or subscription to cancel, and the name of the page that opened this one. */
type CancellationPageState = { PageName: string } & (
  | { IsSubscription: false; orderDetails: FoodDeliveryOrderDetail }
  | { IsSubscription: true; orderDetails: MealSubscription }
);

const orderTexts = { title: 'food.delivery.cancel.order', question: 'cancel.order.alert.message.Daywise' };
const subscriptionTexts = {
  title: 'delete.subscription',
  question: 'delete.subscription.alert.message',
  success: 'subscription.cancelled.successfully',
};

const pauseUntilNextLookMs = 2000;

/**
 * Lets the customer choose a reason and cancel an order or a whole subscription. If the customer has already paid, the
 * page also shows the refund.
 */
@Component({
  selector: 'app-food-delivery-order-cancellation-modal',
  templateUrl: './food-delivery-order-cancellation-modal.page.html',
  styleUrl: './food-delivery-order-cancellation-modal.page.css',
  imports: [IONIC, SHARED, ChangedTermsComponent, SubscriptionCardComponent],
})
export class FoodDeliveryOrderCancellationModalPage {
  private readonly common = inject(CommonUtility);
  private readonly dialogs = inject(Dialogs);
  private readonly events = inject(EventsService);
  private readonly isInFront = inFront();
  private readonly navigation = inject(NavController);
  private readonly orders = inject(FoodDeliveryOrderService);
  private readonly handleFailure = failureHandler();
  private readonly sendOnce = sendOnce();
  private readonly stack = inject(Stack);
  private readonly orderService = inject(OrderService);
  protected readonly close = pageCloser();

  protected readonly state = navigationState<CancellationPageState>();
  protected readonly texts = computed(() => (this.state()?.IsSubscription ? subscriptionTexts : orderTexts));
  protected readonly orderSummaryDetails = signal<CancellationPreview | undefined>(undefined);
  /** The id of the chosen reason. */
  protected readonly selectedReason = signal('');
  protected readonly isConfirmReqSent = new Busy();
  /** True if the server may have ended the subscription, because its answer to the customer's last try was lost. */
  private isAnswerLost = false;
  protected readonly refund = computed(() => {
    const summaryDetails = this.orderSummaryDetails();
    const state = this.state();
    if (!summaryDetails || state?.orderDetails.PaymentMethodStatusId !== OrderStatus.Complete) return [];
    if (state.IsSubscription && isZeroAmount(state.orderDetails.GrandTotal)) return []; // nothing to give back
    const price = state.IsSubscription ? state.orderDetails.UnitPrice : state.orderDetails.OrderSubtotal;
    return refundRows(summaryDetails, state.IsSubscription, price);
  });
  /** The customer agrees to the amount of the refund, which is in the last row. */
  protected readonly agreement = new Agreement((): Terms => {
    const amount = this.refund().at(-1);
    return amount ? { [amount.label]: String(amount.value) } : {};
  });

  constructor() {
    effect(() => {
      const state = this.state();
      untracked(() => void (state ? this.showPreview(state) : this.stack.openFoodOrders()));
    });
  }

  private loadPreview({ IsSubscription, orderDetails: { Id } }: CancellationPageState): Promise<CancellationPreview> {
    const request = IsSubscription
      ? this.orderService.cancelCustomerSubscriptionPreview(Id, '')
      : this.orders.cancelOrderPreview(Id);
    return this.common.require(request, 'r');
  }

  private async showPreview(state: CancellationPageState): Promise<void> {
    this.orderSummaryDetails.set(undefined);
    try {
      const preview = await this.loadPreview(state);
      this.orderSummaryDetails.set(preview);
      this.selectedReason.set(String(preview.ReturnRequestReasons[0]?.Id ?? ''));
    } catch (failure) {
      await this.handleFailure(failure, true);
    }
  }

  protected async confirmCancellation(state: CancellationPageState): Promise<void> {
    const text = (key: string) => this.common.getLanguageResoureString(key);
    const buttons = [
      { text: text('common.no'), role: 'cancel' },
      { text: text('common.yes'), role: 'yes' },
    ];
    this.agreement.accept();
    const answer = await this.dialogs.ask({ message: text(this.texts().question), buttons });
    if (answer !== 'yes' || !this.isInFront()) return;
    await this.isConfirmReqSent.run(async () => {
      if (!(await this.isRefundUnchanged(state))) return;
      try {
        const message = await (state.IsSubscription
          ? this.cancelSubscription(state)
          : this.cancelOrder(state.orderDetails));
        await this.finish(state, message);
      } catch (failure) {
        this.common.showFailure(failure);
        if (this.isAnswerLost) void this.finishWhenEnded(state);
      }
    });
  }

  private async finish(state: CancellationPageState, message: string): Promise<void> {
    this.common.showSuccessToast(message);
    const { IsSubscription: isSubscriptionCancel, PageName: pageName } = state;
    this.events.publishSubscriptionCancelObservable({ isSubscriptionCancel, pageName });
    await this.close();
  }

  /**
   * Loads the refund again, because it changes when another meal is delivered. Returns true only if it is still the
   * same and the customer is still on this page. If the server refuses, nothing can be cancelled any more: the previous
   * page then shows why.
   */
  private async isRefundUnchanged(state: CancellationPageState): Promise<boolean> {
    try {
      const preview = await this.loadPreview(state);
      const hasChanged = this.agreement.update(() => this.orderSummaryDetails.set(preview));
      return !hasChanged && this.isInFront();
    } catch (failure) {
      if (this.isAnswerLost && hasReason(failure)) await this.finish(state, subscriptionTexts.success);
      else await this.handleFailure(failure, hasReason(failure));
      return false;
    }
  }

  private async cancelSubscription(state: CancellationPageState): Promise<string> {
    const request = this.orderService.cancelSubscription(state.orderDetails.Id, this.findReasonName());
    const findLostReply = async () => {
      this.isAnswerLost = true;
      return (await this.hasEnded(state)) ? {} : undefined;
    };
    await this.common.ask(this.sendOnce(request, { findLostReply }));
    return subscriptionTexts.success;
  }

  /** Throws a failure if the server can't be asked. */
  private async hasEnded(state: CancellationPageState): Promise<boolean> {
    try {
      await this.loadPreview(state);
      return false;
    } catch (failure) {
      if (hasReason(failure)) return true; // there is no preview for a subscription that has ended
      throw failure;
    }
  }

  /** Asks until the server answers. If the subscription has ended, the customer reads that, and the page closes. */
  private async finishWhenEnded(state: CancellationPageState): Promise<void> {
    let hasEnded: boolean | undefined;
    while (hasEnded === undefined && this.isInFront()) {
      await wait(pauseUntilNextLookMs);
      hasEnded = await this.hasEnded(state).catch(() => undefined);
    }
    const isWaiting = this.isInFront() && !this.isConfirmReqSent.isRunning();
    if (hasEnded && isWaiting) await this.finish(state, subscriptionTexts.success);
  }

  /**
   * Cancels the order, and returns a message for the customer. `CanCancelOrder` is false after that, so the previous
   * page hides its cancel button.
   */
  private async cancelOrder(order: FoodDeliveryOrderDetail): Promise<string> {
    const request = this.orders.cancelMyOrder(order.Id, this.findReasonName());
    try {
      const { r } = await this.common.ask(request.pipe(tap(() => (order.CanCancelOrder = false))));
      if (!r) throw undefined;
      return r;
    } catch (failure) {
      // If only the reply was lost, the order is cancelled nevertheless.
      const orderRequest = this.common.askWithStatusCheck(this.orders.getFoodDeliveryOrderDetail(order.Id), 'r');
      const reloadedOrder = await orderRequest.catch(() => undefined);
      if (reloadedOrder?.orderStatusId !== OrderStatus.Cancelled) {
        if (reloadedOrder?.CanCancelOrder === false) void this.close(); // the previous page shows why
        throw failure;
      }
      order.CanCancelOrder = false;
      return this.common.getLanguageResoureString('order.cancel.message');
    }
  }

  private findReasonName(): string {
    const reasons = this.orderSummaryDetails()?.ReturnRequestReasons ?? [];
    return reasons.find(({ Id }) => String(Id) === this.selectedReason())?.Name ?? '';
  }

  protected readCancellationPolicy(): void {
    const PageName = this.common.getLanguageResoureString('order.payment.label.cancellationterms');
    const state = { PageKey: 'CancellationPolicy', PageName, showBack: true };
    void this.navigation.navigateForward('/about-terms-privacy', { state });
  }
}
