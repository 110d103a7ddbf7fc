import { Injectable, inject } from '@angular/core';
import { PaymentMethods } from '../../../common/app-constant.ts';
import { OrderStatus } from '../../../common/enums.ts';
import { DayPipe } from '../../../components/pipes/day.pipe.ts';
import { WalletLock } from '../../../components/widgets/payment/wallet-lock.ts';
import type { PlacedSubscription, ReviewedSubscription } from '../../../records/subscription.ts';
import { PaymentWindowService } from '../../../services/cart/payment-window.service.ts';
import { EventsService } from '../../../services/events.service.ts';
import { PurchaseSender, type PurchaseId } from '../../../services/purchases/purchase-sender.ts';
import { OrderService } from '../../../services/server/order.service.ts';
import { isHandled } from '../../../utility/asking/failures.ts';
import { retryUntilAnswered } from '../../../utility/asking/retry-until-answered.ts';
import { Busy } from '../../../utility/busy.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { Dialogs } from '../../../utility/messages/dialogs.ts';
import { inFront } from '../../../utility/pages/in-front.ts';
import { resultOpener } from '../../../utility/pages/result-opener.ts';
import { PlanDraft } from '../plan-draft.ts';
import { paidSubscription, planResult } from '../plan-result.ts';
import { PlanLoader } from './plan-loader.ts';
import { PlanPayment } from './plan-payment.ts';

const isPending = ({ StatusId }: PlacedSubscription) => Number(StatusId) === OrderStatus.Pending;

/** Places the subscription for the price that the customer has seen. */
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
  private readonly sender = inject(PurchaseSender);
  private readonly walletLock = inject(WalletLock);

  private readonly confirming = new Busy();
  private readonly sending = new Busy();
  readonly isConfirmReqSent = this.sending.isRunning;
  private placed?: { subscription: PlacedSubscription; isPaid: boolean };

  constructor() {
    this.sender.prepare('plan');
  }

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
    if (!(await this.walletLock.openAgain())) return;
    const review = this.plan.toRequest();
    try {
      await this.sender.send({
        describe: () => this.plan.describe(),
        isWanted: () => this.isInFront() && isStillShown(),
        buy: () => this.buy(review),
        show: (id) => this.showSubscription(id),
      });
    } catch (failure) {
      if (!isHandled(failure)) await this.loader.load(failure); // shows what has changed
    }
  }

  private async buy(review: ReviewedSubscription): Promise<PurchaseId> {
    const answer = await this.sendPurchase(review);
    if (!answer) throw undefined;
    return typeof answer === 'string' ? this.initializeOnlinePayment(answer, review) : this.keep(answer, review);
  }

  /** Keeps the subscription for the page with the result, and returns its id. */
  private keep(subscription: PlacedSubscription, review: ReviewedSubscription): number {
    // Only an online payment ("CC") can be pending. With other methods, there is nothing to wait for.
    this.placed = { subscription, isPaid: review.PaymentMethod_ShortName !== 'CC' || !isPending(subscription) };
    return Number(subscription.Id);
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

  /** Lets the customer pay. The server creates the subscription after that. */
  private async initializeOnlinePayment(gatewayText: string, review: ReviewedSubscription): Promise<PurchaseId> {
    if (!this.isInFront()) return 0;
    this.events.productName.next(this.plan.subscriptionInputModel()!.Product.Name);
    const { failure, fields, state } = await this.paymentWindow.pay(gatewayText, 'subscription');
    if (state === 'failed') throw failure || this.text('server.is.busy');
    if (state === 'none') return 0;
    if (state === 'closed') {
      // The customer may have paid before closing the window. Sending the purchase again returns the result, but without
      // a `QuoteId` it would create a second subscription.
      const answer = review.QuoteId && (await this.sendPurchase(review));
      return typeof answer === 'object' ? this.keep(answer, review) : undefined;
    }
    this.placed = { subscription: paidSubscription(fields), isPaid: state === 'success' };
    return Number(this.placed.subscription.Id) || 'paid';
  }

  private async showSubscription(id: number): Promise<void> {
    const { subscription, isPaid } =
      Number(this.placed?.subscription.Id) === id
        ? this.placed!
        : { subscription: this.subscriptionFromId(id), isPaid: true };
    const { Name } = this.plan.subscriptionInputModel()!.Product;
    const formatDay = (date: string) => this.day.transform(date);
    const result = planResult(subscription, Name, (key) => this.text(key), formatDay);
    this.draft.clear();
    await this.openResult('/subscription-success-page', { ...result, paymentStatus: isPaid });
  }

  /** The subscription as the page shows it, for an answer that was lost. */
  private subscriptionFromId(Id: number): PlacedSubscription {
    const { startDate, subscriptionInputModel, subscriptionReviewModel } = this.plan;
    return {
      Id,
      InvoiceNo: String(Id),
      StatusId: OrderStatus.Placed,
      SubscriptionTypeId: subscriptionInputModel()!.SubscriptionTypeId,
      StartDate: startDate()!,
      EndDate: subscriptionReviewModel()!.EndDate,
      Product: null,
    };
  }
}
