import { DestroyRef, Injectable, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import type { ChosenSubscription } from '../../../records/subscription.ts';
import { OrderService } from '../../../services/order.service.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { OrderType } from '../../../utility/enums.ts';
import { isAnswered, isRefusal } from '../../../utility/failures.ts';
import { stepBack } from '../../../utility/refused-step.ts';
import { PlanPayment } from './plan-payment.ts';

/** Has the server price what was chosen: when the page opens, and again when something has changed meanwhile. */
@Injectable()
export class PlanLoader {
  private readonly common = inject(CommonUtility);
  private readonly destroyRef = inject(DestroyRef);
  private readonly goBackPage = stepBack();
  private readonly orderService = inject(OrderService);
  private readonly plan = inject(PlanPayment);

  readonly isDataLoaded = signal(false);

  /** False when it fails. What can't be had (any more) has to be chosen anew: the page before still holds every choice. */
  async getReviewSubscriptionInfo(chosen: ChosenSubscription): Promise<boolean> {
    const { common, destroyRef, orderService, plan } = this;
    plan.subscriptionInputModel.set(chosen);
    try {
      const pricing = orderService.getReviewSubscriptionInfo(chosen).pipe(takeUntilDestroyed(destroyRef));
      const review = await common.ask(pricing, 'r');
      const offering = orderService.getPaymentMethods(OrderType.Subscription).pipe(takeUntilDestroyed(destroyRef));
      const methods = await common.ask(offering, 'r');
      plan.take(review);
      plan.paymentMethodModel.set(methods);
      this.isDataLoaded.set(true);
      return true;
    } catch (failure) {
      if (isAnswered(failure)) return false;
      common.showFailure(failure, { otherwise: 'Api.InvalidRequest' });
      if (!this.isDataLoaded() || isRefusal(failure)) await this.goBackPage();
      return false;
    }
  }
}
