import { Injectable, inject } from '@angular/core';
import { PaymentMethods } from '../../../common/app-constant.ts';
import { OrderStatus } from '../../../common/enums.ts';
import { DayPipe } from '../../../components/pipes/day.pipe.ts';
import { CouponDesk } from '../../../components/widgets/payment/coupon-desk.ts';
import type { PlacedSubscription, ReviewedSubscription } from '../../../records/subscription.ts';
import { PaymentWindowService } from '../../../services/cart/payment-window.service.ts';
import { PlanRecovery } from '../../../services/cart/plan-recovery.ts';
import { EventsService } from '../../../services/events.service.ts';
import { OrderService } from '../../../services/server/order.service.ts';
import { isHandled, isRefusal } from '../../../utility/asking/failures.ts';
import { retryUntilAnswered } from '../../../utility/asking/retry-until-answered.ts';
import { Busy } from '../../../utility/busy.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { Dialogs } from '../../../utility/messages/dialogs.ts';
import { inFront } from '../../../utility/pages/in-front.ts';
import { resultOpener } from '../../../utility/pages/result-opener.ts';
import { paidSubscription, planResult, startedBefore, type PlanResult } from '../plan-result.ts';
import { PlanPayment } from './plan-payment.ts';

const isPending = ({ StatusId }: PlacedSubscription) => Number(StatusId) === OrderStatus.Pending;

/** Turns a reviewed subscription into a real one: once, for the amounts that the customer sees. */
@Injectable()
export class PlanPlacement {
  private readonly common = inject(CommonUtility);
  private readonly day = inject(DayPipe);
  private readonly desk = inject(CouponDesk);
  private readonly dialogs = inject(Dialogs);
  private readonly events = inject(EventsService);
  private readonly isInFront = inFront();
  private readonly open = resultOpener();
  private readonly orderService = inject(OrderService);
  private readonly paymentWindow = inject(PaymentWindowService);
  private readonly plan = inject(PlanPayment);
  private readonly recovery = inject(PlanRecovery);

  private readonly asking = new Busy();
  private readonly sending = new Busy();
  readonly isConfirmReqSent = this.sending.isRunning;

  confirmProductSubscribe(): void {
    void this.asking.run(async () => {
      const missing = this.missing();
      if (missing) this.common.showErrorToast(this.text(missing));
      else if (await this.isSure()) await this.sending.run(() => this.saveNewSubscription());
    });
  }

  private text(key: string): string {
    return this.common.getLanguageResoureString(key);
  }

  /** The label of the first thing that keeps it from being placed. */
  private missing(): string | undefined {
    const { plan } = this;
    const method = plan.PaymentMethodSystemName();
    if (!method) return 'admin.purchaseorder.selectpaymentmethod';
    if (method !== PaymentMethods.EWallet || !plan.payment()!.toPay) return undefined;
    return plan.useEwalletOption() ? 'insufficient.wallet.balance.to.continue' : 'use.ewallet.to.continue';
  }

  private async isSure(): Promise<boolean> {
    const isTrial = this.plan.subscriptionInputModel()!.FreeTrialsEnabled;
    const answer = await this.dialogs.ask({
      message: this.text(isTrial ? 'subscribe.product.try.now.alert.message' : 'subscribe.product.alert.message'),
      buttons: [
        { text: this.text('common.no'), role: 'cancel' },
        { text: this.text('common.yes'), role: 'confirm' },
      ],
    });
    return answer === 'confirm';
  }

  private async saveNewSubscription(): Promise<void> {
    const { recovery } = this;
    const review = this.plan.completed();
    try {
      const id = await recovery.findLastCreated(); // of an earlier review: this one would start the same plan once more
      if (id === undefined) throw undefined;
      if (id) this.showResult(startedBefore(id));
      else {
        await recovery.rememberNewest();
        if (!this.isInFront()) return recovery.forget(); // going back calls it off
        const placed = await this.place(review);
        if (!placed) await this.showNewest();
        else if (typeof placed === 'string') await this.initializeOnlinePayment(placed, review);
        // Other ways to pay than online leave nothing to wait for, whatever state the subscription begins in.
        else this.RedirectToSuccessPage(placed, review.PaymentMethod_ShortName !== 'CC' || !isPending(placed));
      }
      recovery.forget();
    } catch (failure) {
      if (isHandled(failure)) return;
      const id = isRefusal(failure) ? 0 : await recovery.findCreated();
      if (id) {
        recovery.forget();
        return this.showReviewed(id);
      }
      this.common.showFailure(failure);
      // Without an answer nobody knows what has become of it: that is found out before anything is sent again.
      if (!isRefusal(failure)) return;
      recovery.forget();
      await this.desk.refresh(); // what the server has refused is no longer what the customer sees
    }
  }

  /** For an answer that doesn't name the subscription. */
  private async showNewest(): Promise<void> {
    const id = await this.recovery.findCreated();
    if (!id) throw undefined;
    this.showReviewed(id);
  }

  /** The plan under review has been placed, and only its number is known from the server. */
  private showReviewed(Id: number): void {
    const { StartDate, SubscriptionTypeId } = this.plan.subscriptionInputModel()!;
    const { EndDate } = this.plan.subscriptionReviewModel()!;
    const days = { StartDate, EndDate };
    const placed = {
      Id,
      InvoiceNo: String(Id),
      StatusId: OrderStatus.Placed,
      SubscriptionTypeId,
      ...days,
      Product: null,
    };
    this.RedirectToSuccessPage(placed, true);
  }

  /**
   * The subscription, or a text for the payment page; undefined when the answer has neither. Only a review with a quote is
   * sent again, as one subscription comes of that; and only for those who have not gone back, for it may not have arrived.
   */
  private async place(review: ReviewedSubscription): Promise<PlacedSubscription | string | undefined> {
    const request = this.orderService.saveSubscriptionInfo(review);
    const reply = await this.common.ask(request.pipe(retryUntilAnswered(() => !!review.QuoteId && this.isInFront())));
    const text = reply.r ? this.common.StringDecryption(reply.r) : '';
    return text.startsWith('{') ? (JSON.parse(text) as PlacedSubscription) : text || undefined;
  }

  private async initializeOnlinePayment(gatewayText: string, review: ReviewedSubscription): Promise<void> {
    if (!this.isInFront()) return; // nothing begins before it is paid
    this.events.productName.next(this.plan.subscriptionInputModel()!.Product.Name);
    const { fields, state } = await this.paymentWindow.pay(gatewayText, 'subscription');
    if (state === 'success' || state === 'pending')
      return this.RedirectToSuccessPage(paidSubscription(fields), state === 'success');
    if (state === 'failed') await this.desk.refresh();
    // The payment may have gone through before the window was closed. Without a quote, asking would begin another plan.
    if (state !== 'closed' || !review.QuoteId) return;
    const placed = await this.place(review);
    if (!placed) await this.showNewest();
    else if (typeof placed !== 'string') this.RedirectToSuccessPage(placed, !isPending(placed));
  }

  private RedirectToSuccessPage(placed: PlacedSubscription, paymentStatus: boolean): void {
    const { Name } = this.plan.subscriptionInputModel()!.Product;
    const written = (date: string) => this.day.transform(date);
    const result = planResult(placed, Name, (key) => this.text(key), written);
    this.showResult({ ...result, paymentStatus });
  }

  private showResult(state: PlanResult): void {
    void this.open('/subscription-success-page', state);
  }
}
