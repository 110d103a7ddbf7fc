import type { ReplyWith, TextReply } from '../records/envelope.ts';
import type { CancellationPreview } from '../records/orders.ts';
import type {
  CustomerVacation,
  PlacedSubscription,
  SubscriptionInfo,
  SubscriptionReviewModel,
} from '../records/subscription.ts';
import { Action, Controller } from './api-service.ts';
import { CatalogueApi } from './catalogue-api.ts';

/** Meal subscriptions and their vacations. */
export abstract class SubscriptionApi extends CatalogueApi {
  getSubscriptionInfo(productId: number) {
    return this.post<ReplyWith<SubscriptionInfo>>(Controller.Subscription, Action.GetSubscriptionInfo, {
      c: this.text(productId),
    });
  }

  getReviewSubscriptionInfo(info: SubscriptionInfo) {
    return this.post<ReplyWith<SubscriptionReviewModel>>(Controller.Subscription, Action.GetReviewSubscriptionInfo, {
      c: this.json(info),
    });
  }

  /** Replies the gateway's text when the payment method is an online one. */
  saveSubscriptionInfo(review: SubscriptionReviewModel) {
    return this.post<ReplyWith<PlacedSubscription | string>>(Controller.Subscription, Action.CustomerSubscription, {
      c: this.json(review),
    });
  }

  NewSubscriptionNotification(subscriptionId: number) {
    return this.post(Controller.Subscription, Action.CustomerSubscriptionNotifications, {
      c: this.text(this.values.customerId),
      l: this.text(this.languageId),
      o: this.text(subscriptionId),
    });
  }

  /** The payload is a JSON text that holds the JSON of a `SubscriptionHistory`. */
  getSubscriptionHistory(paging: { startRowIndex: number; maximumRows: number }, isActive: boolean) {
    return this.post<ReplyWith<string>>(Controller.Subscription, Action.SubscriptionHistory, {
      s: this.json(paging.startRowIndex),
      a: this.json(paging.maximumRows),
      c: this.text(this.getCustomerId()),
      b: this.text(isActive ? 1 : 0),
    });
  }

  cancelSubscription(subscriptionId: number, reason: string) {
    return this.post(Controller.Subscription, Action.CancelCustomerSubscription, {
      c: this.text(subscriptionId),
      s: this.text(reason),
    });
  }

  cancelCustomerSubscriptionPreview(subscriptionId: number, reason: string) {
    const action = Action.CancelCustomerSubscriptionPreview;
    return this.post<ReplyWith<CancellationPreview>>(Controller.Subscription, action, {
      c: this.text(subscriptionId),
      s: this.text(reason),
    });
  }

  getVacation(subscriptionId: number) {
    return this.get<ReplyWith<CustomerVacation>>(Controller.Subscription, Action.GetCustomerVacation, {
      id: subscriptionId,
    });
  }

  setVacation(vacation: CustomerVacation) {
    return this.post<ReplyWith<CustomerVacation> & { result?: boolean }>(
      Controller.Subscription,
      Action.SetCustomerVacation,
      { s: this.json(vacation) },
    );
  }

  cancelVacation(vacationId: number) {
    return this.post<TextReply>(Controller.Subscription, Action.CancelCustomerVacation, {
      s: this.text(vacationId),
    });
  }
}
