/*
 * Lets customers view, pause, resume and cancel their meal subscriptions. Handlers that accept a
 * subscription's id check it through `findActive`, through `checkedSubscriptionId` or inside
 * `cancel` before they act on it. Pauses are kept as vacations, each for one subscription or,
 * under the id 0, for all of them, so resuming one kind can leave the other in force. The preview
 * only gathers the figures of a cancellation, and a separate call carries it out.
 */
import { CalendarDay } from '../../src/common/calendar-day.ts';
import { OrderStatus } from '../../src/common/enums.ts';
import type { CancellationPreview } from '../../src/records/orders.ts';
import type { CustomerVacation, SubscriptionHistory, VacationForm } from '../../src/records/subscription.ts';
import { encryptJson } from '../cipher.ts';
import support from '../data/life/support.json' with { type: 'json' };
import { dayAsDateTime } from '../market/clock.ts';
import { isCancelledOrRejected } from '../market/orders/order-status.ts';
import { mealSubscription, pauseText } from '../market/subscription/meal-subscription.ts';
import type { Vacation } from '../market/subscription/vacations.ts';
import { BadRequest } from '../refusal.ts';
import { nameIn, translate } from '../texts.ts';
import { success, type Actions, type Context } from './action.ts';
import { getPage } from './paging.ts';

const deliveriesResumedText = [
  'Your deliveries are on again.',
  'Tus entregas vuelven a estar en marcha.',
  'عادت توصيلاتك من جديد.',
] as const;

const someDeliveriesResumedText = [
  'Your deliveries are on again, but for subscriptions that you have paused on their own.',
  'Tus entregas vuelven a estar en marcha, salvo las suscripciones que pausaste por separado.',
  'عادت توصيلاتك من جديد، ما عدا الاشتراكات التي أوقفتها على حدة.',
] as const;

/**
 * The history and the cancellation preview both offer these reasons, so they are built in one
 * place.
 */
const cancellationReasons = ({ language }: Context): CancellationPreview['ReturnRequestReasons'] =>
  support.cancelSubscription.map((reason) => ({ Id: reason.id, Name: nameIn(reason, language) }));

/** Reads a day in the format of the vacation page, such as "5-01-2026" for January 5. */
function parseDay(text: string): CalendarDay {
  // `padStart` restores the missing zero of the day: "5-01-2026" has nine characters and becomes
  // "05-01-2026". This works only if the month has two digits. `String` keeps a value that isn't
  // text from failing at `padStart`.
  const day = CalendarDay.parseDayFirst(String(text).padStart(10, '0'));
  if (!day) throw new BadRequest(`"${text}" is no day.`);
  return day;
}

/**
 * `Active` can be fixed at true because the callers pass only a current vacation or one that has
 * just been set.
 */
const vacationModel = ({ from, id, to }: Vacation): CustomerVacation => ({
  Id: id,
  StartDate: dayAsDateTime(from),
  EndDate: dayAsDateTime(to),
  Active: true,
});

/**
 * Returns the id after checking that the customer has this subscription, and that it still has deliveries. The id 0
 * means all subscriptions.
 */
function checkedSubscriptionId({ market, member }: Context, id: unknown): number {
  // For 0 there is no subscription to look up, so `findActive` is skipped. Null counts as 0 too,
  // while undefined becomes NaN and goes to the lookup. Otherwise the id of the subscription found
  // is returned, not the value from the request.
  return Number(id) === 0 ? 0 : market.subscriptions.findActive(member, id).subscription.id;
}

export const subscriptions: Actions = {
  'POST Subscription/SubscriptionHistory': (
    { a: size, b, s: page }: { a: string; b: string; s: string },
    context: Context,
  ) => {
    const { market, member } = context;
    // Both "1" and "true" ask for the running subscriptions. Any other value asks for those that
    // are over.
    const isActive = b === '1' || b === 'true';
    const isOver = (status: OrderStatus) => isCancelledOrRejected(status) || status === OrderStatus.Complete;
    // The comparison serves both lists: if `isActive` is true, it keeps subscriptions that are not
    // over, and if false, those that are.
    const matching = market.subscriptions
      .ofCustomer(member)
      .filter((one) => isOver(market.subscriptions.status(one)) !== isActive);
    // `TotalCount` is taken before paging, so it covers all matching subscriptions. Only those of
    // the requested page are turned into models.
    const history: SubscriptionHistory = {
      CustomerSubscriptions: getPage(matching, page, size).map((one) => mealSubscription(market, one, context)),
      TotalCount: matching.length,
      ReturnRequestReasons: cancellationReasons(context),
    };
    // `encryptJson` gets a text here, not an object, because the history has already been made
    // into JSON. The reader has to parse the decrypted result twice.
    return { r: encryptJson(JSON.stringify(history)) };
  },

  'POST Subscription/CancelCustomerSubscriptionPreview': ({ c }: { c: string }, context: Context) => {
    const { language, market, member } = context;
    const { progress, subscription } = market.subscriptions.findActive(member, c);
    // The first delivery stands for the whole subscription when the cancellation rules are read.
    // `findActive` must come before this, because for a subscription without deliveries `next`
    // would be undefined.
    const [next] = market.planDeliveries.ofSubscription(subscription);
    const { CancellationNote, OrderCancellationEnabled } = market.planDeliveries.orderRulesOf(next, language);
    const preview: CancellationPreview = {
      ReturnRequestReasons: cancellationReasons(context),
      OrderCancellationEnabled,
      CancellationNote,
      RefundAmount: market.planDeliveries.refundFor(subscription).amount,
      TotalOrders: subscription.plan.deliveryCount,
      DeliveredOrders: progress.delivered,
      CancelledOrders: progress.cancelled,
      InProgressOrders: progress.inProgress,
      UnDeliveredOrders: progress.notStarted,
    };
    return { ...success, r: encryptJson(preview) };
  },

  'POST Subscription/CancelCustomerSubscription': ({ c, s }: { c: string; s: string }, { market, member }) => {
    // An empty reason is passed on as undefined, so `cancel` sees it as not given.
    market.subscriptions.cancel(member, c, s || undefined);
    return {};
  },

  'GET Subscription/GetCustomerVacation': ({ id }: { id: string }, context) => {
    const { vacations } = context.market.subscriptions;
    // The id is checked before the vacations are read, so a failed check ends the request here. If
    // no vacation is current, the reply holds an empty text instead of an encrypted model.
    const vacation = vacations.current(context.member.id, checkedSubscriptionId(context, id));
    return { r: vacation ? encryptJson(vacationModel(vacation)) : '' };
  },

  'POST Subscription/SetCustomerVacation': ({ s: form }: { s: VacationForm }, context) => {
    const { market, member } = context;
    // Both days are read before anything is stored, so a day that can't be parsed ends the request
    // without a pause being set.
    const days = { from: parseDay(form.StartDateString), to: parseDay(form.EndDateString) };
    const vacation = market.subscriptions.pause(member, checkedSubscriptionId(context, form.SubscriptionId), days);
    return { r: encryptJson(vacationModel(vacation)), result: true };
  },

  'POST Subscription/CancelCustomerVacation': ({ s }: { s: string }, context) => {
    const { language, market, member } = context;
    const { vacations } = market.subscriptions;
    const id = checkedSubscriptionId(context, s);
    vacations.cancel(member.id, id);
    // This must be read after the cancelling, since it tells whether a pause is still in force. If
    // so, the customer gets the text about that pause instead of a message that deliveries are on
    // again.
    const remainingPause = vacations.currentPause(member.id, id);
    if (remainingPause) return { r: pauseText(remainingPause, language) };
    const isPaused = (one: { id: number }) => !!vacations.current(member.id, one.id);
    // Only lifting the pause for all subscriptions, with the id 0, needs this check, because
    // single subscriptions may still have pauses of their own. For any other id, `!id` is false
    // and the plain message is used.
    const areSomePaused = !id && market.subscriptions.ofCustomer(member).some(isPaused);
    return { r: translate(areSomePaused ? someDeliveriesResumedText : deliveriesResumedText, language) };
  },
};
