import { Injectable, inject } from '@angular/core';
import { PaymentMethods } from '../../../common/app-constant.ts';
import { OrderStatus } from '../../../common/enums.ts';
import { DayPipe } from '../../../components/pipes/day.pipe.ts';
import { WalletLock } from '../../../components/widgets/payment/wallet-lock.ts';
import type { PlacedSubscription, ReviewedSubscription } from '../../../records/subscription.ts';
import { PaymentWindowService } from '../../../services/cart/payment-window.service.ts';
import { PlanRecovery } from '../../../services/cart/plan-recovery.ts';
import { EventsService } from '../../../services/events.service.ts';
import { OrderService } from '../../../services/server/order.service.ts';
import { hasReason, isHandled } from '../../../utility/asking/failures.ts';
import { retryUntilAnswered } from '../../../utility/asking/retry-until-answered.ts';
import { Busy } from '../../../utility/busy.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { Dialogs } from '../../../utility/messages/dialogs.ts';
import { inFront } from '../../../utility/pages/in-front.ts';
import { resultOpener } from '../../../utility/pages/result-opener.ts';
import { PlanDraft } from '../plan-draft.ts';
import { paidSubscription, planResult, planResultFromId, type PlanResult } from '../plan-result.ts';
import { PlanLoader } from './plan-loader.ts';
import { PlanPayment } from './plan-payment.ts';

const isPending = ({ StatusId }: PlacedSubscription) => Number(StatusId) === OrderStatus.Pending;

/** Places the subscription. Makes sure that this happens only once, and for the price that the customer has seen. */
@Injectable()
export class PlanPlacement {
  private readonly common = inject(CommonUtility);
  private readonly day = inject(DayPipe);
  private readonly dialogs = inject(Dialogs);
  private readonly draft = inject(PlanDraft);
  private readonly events = inject(EventsService);
  private readonly isInFront = inFront();
  private readonly loader = inject(PlanLoader);
  private readonly openResult = resultOpener();
  private readonly orderService = inject(OrderService);
  private readonly paymentWindow = inject(PaymentWindowService);
  private readonly plan = inject(PlanPayment);
  private readonly recovery = inject(PlanRecovery);
  private readonly walletLock = inject(WalletLock);

  private readonly confirming = new Busy();
  private readonly sending = new Busy();
  readonly isConfirmReqSent = this.sending.isRunning;

  confirmProductSubscribe(): void {
    void this.confirming.run(async () => {
      const problem = this.firstProblem();
      this.plan.missing.set(this.plan.PaymentMethodSystemName() ? undefined : { entry: 'method' });
      if (problem) return this.common.showErrorToast(this.text(problem));
      const isStillShown = this.plan.agreement.accept();
      if (isStillShown() && (await this.confirmPurchase()))
        await this.sending.run(() => this.saveNewSubscription(isStillShown));
    });
  }

  private text(key: string): string {
    return this.common.getLanguageResoureString(key);
  }

  /** The label key of the first problem that prevents the purchase; undefined if there is none. */
  private firstProblem(): string | undefined {
    const { plan } = this;
    const method = plan.PaymentMethodSystemName();
    if (!method) return 'admin.purchaseorder.selectpaymentmethod';
    if (method !== PaymentMethods.EWallet || !plan.payment()!.toPay) return undefined;
    return plan.useEwalletOption() ? 'insufficient.wallet.balance.to.continue' : 'use.ewallet.to.continue';
  }

  private async confirmPurchase(): Promise<boolean> {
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

  /** Sends nothing if the page has changed since the customer's tap. `isStillShown` tells whether it has. */
  private async saveNewSubscription(isStillShown: () => boolean): Promise<void> {
    const { recovery } = this;
    try {
      // If an earlier attempt got no answer, the subscription may exist already. Sending it again would create a second
      // one.
      const id = await recovery.findEarlierPurchaseId();
      if (id === undefined) throw undefined;
      if (id) this.showResult(planResultFromId(id));
      else {
        const [isWalletOpen] = await Promise.all([this.walletLock.openAgain(), recovery.rememberNewestPurchaseIds()]);
        if (!isWalletOpen || !this.isInFront() || !isStillShown()) return recovery.forget();
        const review = this.plan.toRequest();
        const placed = await this.sendPurchase(review);
        if (!placed) await this.showNewestSubscription();
        else if (typeof placed === 'string') await this.initializeOnlinePayment(placed, review);
        // Only an online payment ("CC") can be pending. With other methods, there is nothing to wait for.
        else this.RedirectToSuccessPage(placed, review.PaymentMethod_ShortName !== 'CC' || !isPending(placed));
      }
      recovery.forget();
    } catch (failure) {
      if (isHandled(failure)) return;
      const isRefused = hasReason(failure);
      const id = isRefused ? 0 : await recovery.findNewPurchaseId();
      if (id) {
        recovery.forget();
        return this.showPlacedPlan(id);
      }
      // Without an answer, it isn't known whether the subscription was placed. `recovery` isn't cleared, so that the
      // next attempt checks that first.
      if (!isRefused) return this.common.showFailure(failure);
      recovery.forget();
      await this.loader.load(failure); // shows what has changed
    }
  }

  /** Finds and shows the new subscription when the answer doesn't contain it. */
  private async showNewestSubscription(): Promise<void> {
    const id = await this.recovery.findNewPurchaseId();
    if (!id) throw undefined;
    this.showPlacedPlan(id);
  }

  /** Shows the result for a subscription of which only the id is known. */
  private showPlacedPlan(Id: number): void {
    const { startDate, subscriptionInputModel, subscriptionReviewModel } = this.plan;
    const placed = {
      Id,
      InvoiceNo: String(Id),
      StatusId: OrderStatus.Placed,
      SubscriptionTypeId: subscriptionInputModel()!.SubscriptionTypeId,
      StartDate: startDate()!,
      EndDate: subscriptionReviewModel()!.EndDate,
      Product: null,
    };
    this.RedirectToSuccessPage(placed, true);
  }

  /**
   * Sends the purchase. Returns the new subscription, the text that opens the online payment, or undefined if the
   * answer is empty. If no answer arrives while the customer is on the page, the purchase is sent again. This needs a
   * `QuoteId`, by which the server recognises that it is the same purchase.
   */
  private async sendPurchase(review: ReviewedSubscription): Promise<PlacedSubscription | string | undefined> {
    const request = this.orderService.saveSubscriptionInfo(review);
    const reply = await this.common.ask(request.pipe(retryUntilAnswered(() => !!review.QuoteId && this.isInFront())));
    const text = reply.r ? this.common.StringDecryption(reply.r) : '';
    return text.startsWith('{') ? (JSON.parse(text) as PlacedSubscription) : text || undefined;
  }

  private async initializeOnlinePayment(gatewayText: string, review: ReviewedSubscription): Promise<void> {
    if (!this.isInFront()) return; // nothing is placed: the server creates the subscription only after the payment
    this.events.productName.next(this.plan.subscriptionInputModel()!.Product.Name);
    const { failure, fields, state } = await this.paymentWindow.pay(gatewayText, 'subscription');
    if (state === 'success' || state === 'pending')
      return this.RedirectToSuccessPage(paidSubscription(fields), state === 'success');
    if (state === 'failed') {
      await this.loader.load();
      // Not earlier: if loading fails too, its message would hide this one, which says that nothing has been charged.
      this.common.showFailure(failure);
    }
    // The customer may have paid before closing the window. Sending the purchase again returns the result, but without
    // a `QuoteId` it would create a second subscription.
    if (state !== 'closed' || !review.QuoteId) return;
    const result = await this.sendPurchase(review);
    if (!result) await this.showNewestSubscription();
    else if (typeof result !== 'string') this.RedirectToSuccessPage(result, !isPending(result));
  }

  private RedirectToSuccessPage(placed: PlacedSubscription, paymentStatus: boolean): void {
    const { Name } = this.plan.subscriptionInputModel()!.Product;
    const formatDay = (date: string) => this.day.transform(date);
    const result = planResult(placed, Name, (key) => this.text(key), formatDay);
    this.showResult({ ...result, paymentStatus });
  }

  private showResult(state: PlanResult): void {
    this.draft.clear();
    void this.openResult('/subscription-success-page', state);
  }
}
