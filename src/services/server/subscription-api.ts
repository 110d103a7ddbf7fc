/*
 * Each method names the 'Subscription' controller and an action, packs its arguments under short
 * keys, and returns the observable of the inherited `post` or `get`. Where a reply may lack
 * fields, `fillMissing` completes it from a template that has the same shape as the reply. The
 * history is the exception: its payload arrives as a text, so `readHistory` parses it first and
 * applies its template afterwards.
 */
import { map } from 'rxjs';
import { CalendarDay } from '../../common/calendar-day.ts';
import { dayForRequest } from '../../common/operator-day.ts';
import type { ReplyWith, TextReply } from '../../records/envelope.ts';
import type { CancellationPreview } from '../../records/orders.ts';
import {
  reviewFieldsToFill,
  historyFieldsToFill,
  subscriptionFieldsToFill,
  type ChosenSubscription,
  type CustomerVacation,
  type PlacedSubscription,
  type ReviewedSubscription,
  type SubscriptionHistory,
  type SubscriptionInfo,
  type SubscriptionReviewModel,
  type VacationForm,
} from '../../records/subscription.ts';
import { readField, completeValue } from '../../utility/asking/replies.ts';
import { ShopApi } from './shop-api.ts';

/**
 * A missing or empty text is read as "{}", because `JSON.parse` throws on both. The result is then
 * a history made from the template alone. Other text that isn't JSON still throws, and inside
 * `map` that becomes an error of the observable.
 */
const readHistory = (text: string | undefined) =>
  completeValue(JSON.parse(text || '{}'), historyFieldsToFill) as SubscriptionHistory;

/** Requests for meal subscriptions, and for vacations, during which no meals are delivered. */
export abstract class SubscriptionApi extends ShopApi {
  getSubscriptionInfo(productId: number) {
    return this.post<ReplyWith<SubscriptionInfo>>('Subscription', 'GetSubscriptionInfo', {
      c: this.encryptText(productId),
    }).fillMissing({ r: subscriptionFieldsToFill });
  }

  /**
   * The body is a copy of `chosen` in which only `StartDate` is replaced, so the caller's object
   * stays unchanged. The new `StartDate` has to come after the spread, or the original text would
   * win. `chosen.StartDate` must be a text that `CalendarDay.parse` can read, as the `!` does no
   * check when the code runs.
   */
  getReviewSubscriptionInfo(chosen: ChosenSubscription) {
    return this.post<ReplyWith<SubscriptionReviewModel>>('Subscription', 'GetReviewSubscriptionInfo', {
      c: this.encryptJson({ ...chosen, StartDate: dayForRequest(CalendarDay.parse(chosen.StartDate)!) }),
    }).fillMissing({ r: reviewFieldsToFill });
  }

  /** If the customer pays online, the reply's `r` is a text that the payment page needs. */
  saveSubscriptionInfo(review: ReviewedSubscription) {
    return this.post<ReplyWith<PlacedSubscription | string>>('Subscription', 'CustomerSubscription', {
      c: this.encryptJson(review),
    });
  }

  NewSubscriptionNotification(subscriptionId: number) {
    return this.post('Subscription', 'CustomerSubscriptionNotifications', {
      c: this.encryptText(this.values.customerId),
      l: this.encryptText(this.languageId),
      o: this.encryptText(subscriptionId),
    });
  }

  /** The server encodes the reply's `r` as JSON twice. */
  getSubscriptionHistory(paging: { startRowIndex: number; maximumRows: number }, isActive: boolean) {
    // The two paging numbers go out as separate fields, and `isActive` as 1 or 0. `readField`
    // gives the inner JSON text and `readHistory` parses it, so callers find an object in `r`. A
    // null reply passes too: spreading null adds nothing, and `r` becomes the history from the
    // template.
    return this.post<ReplyWith<string>>('Subscription', 'SubscriptionHistory', {
      s: this.encryptJson(paging.startRowIndex),
      a: this.encryptJson(paging.maximumRows),
      c: this.encryptText(this.getCustomerId()),
      b: this.encryptText(isActive ? 1 : 0),
    }).pipe(map((reply) => ({ ...reply, r: readHistory(readField(reply?.r)) })));
  }

  cancelSubscription(subscriptionId: number, reason: string) {
    return this.post('Subscription', 'CancelCustomerSubscription', {
      c: this.encryptText(subscriptionId),
      s: this.encryptText(reason),
    });
  }

  /**
   * Takes the same two arguments as `cancelSubscription` but calls another action. Its reply gets
   * an empty list if the reasons are missing.
   */
  cancelCustomerSubscriptionPreview(subscriptionId: number, reason: string) {
    return this.post<ReplyWith<CancellationPreview>>('Subscription', 'CancelCustomerSubscriptionPreview', {
      c: this.encryptText(subscriptionId),
      s: this.encryptText(reason),
    }).fillMissing({ r: { ReturnRequestReasons: [] } });
  }

  /**
   * The id goes out as a plain parameter of a `get`, without `encryptText`.
   */
  getVacation(subscriptionId: number) {
    return this.get<ReplyWith<CustomerVacation>>('Subscription', 'GetCustomerVacation', {
      id: subscriptionId,
    });
  }

  setVacation(vacation: VacationForm) {
    return this.post<ReplyWith<CustomerVacation> & { result?: boolean }>('Subscription', 'SetCustomerVacation', {
      s: this.encryptJson(vacation),
    });
  }

  /** The id 0 ends the vacation that was set for all subscriptions together. Vacations of single subscriptions stay. */
  cancelVacation(subscriptionId: number) {
    return this.post<TextReply>('Subscription', 'CancelCustomerVacation', {
      s: this.encryptText(subscriptionId),
    });
  }
}
