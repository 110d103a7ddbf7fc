import { Injectable, inject, signal } from '@angular/core';
import { OrderType } from '../../../common/enums.ts';
import type { ChosenSubscription } from '../../../records/subscription.ts';
import { OrderService } from '../../../services/server/order.service.ts';
import { isHandled, isRefusal } from '../../../utility/asking/failures.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { inFront } from '../../../utility/pages/in-front.ts';
import { Stack } from '../../../utility/pages/stack.ts';
import { PlanPayment } from './plan-payment.ts';

@Injectable()
export class PlanLoader {
  private readonly common = inject(CommonUtility);
  private readonly isInFront = inFront();
  private readonly orderService = inject(OrderService);
  private readonly plan = inject(PlanPayment);
  private readonly stack = inject(Stack);

  readonly isDataLoaded = signal(false);

  /**
   * Loads the price and the payment methods. Returns false if that fails. If the server has refused, or the page has
   * nothing to show yet, the previous page opens. There the customer can change the choices.
   */
  async getReviewSubscriptionInfo(chosen: ChosenSubscription): Promise<boolean> {
    const { common, orderService, plan } = this;
    plan.subscriptionInputModel.set(chosen);
    try {
      const review = await common.require(orderService.getReviewSubscriptionInfo(chosen), 'r');
      const methods = await common.require(orderService.getPaymentMethods(OrderType.Subscription), 'r');
      plan.applyReview(review);
      plan.paymentMethodModel.set(methods);
      this.isDataLoaded.set(true);
      return true;
    } catch (failure) {
      if (isHandled(failure) || !this.isInFront()) return false;
      common.showFailure(failure, { fallbackLabel: 'Api.InvalidRequest' });
      if (!this.isDataLoaded() || isRefusal(failure)) await this.stack.goBack();
      return false;
    }
  }
}
