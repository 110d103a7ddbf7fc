/*
 * Takes a customer from the chosen plan to a placed subscription. The first call turns the choice
 * into a quote and returns it for review; the second sends back the quote's id with the payment
 * details and places the order; the third sends the notification that the plan is set.
 * `readChoice` and `readInput` turn the loosely typed requests into the input of
 * `market.planCheckout`, which makes the quotes and places the orders.
 */
import { dayFromRequest } from '../../src/common/operator-day.ts';
import type {
  ChosenSubscription,
  PlacedSubscription,
  ReviewedSubscription,
  SubscriptionReviewModel,
} from '../../src/records/subscription.ts';
import { encrypt, encryptJson } from '../cipher.ts';
import { roundToCents } from '../market/money.ts';
import { placedSubscription } from '../market/subscription/placed-subscription.ts';
import type { PlanCheckoutInput } from '../market/subscription/plan-checkout.ts';
import type { PlanChoice } from '../market/subscription/make-plan.ts';
import { reviewModel } from '../market/subscription/review-model.ts';
import { textFromRequest } from '../refusal.ts';
import { escapeHtml, inEachLanguage, translate, formatDay } from '../texts.ts';
import type { Actions } from './action.ts';

const planStartedText = [
  'Your plan {0} with {1} is set. The first meal comes on {2}.',
  'Tu plan {0} con {1} está listo. La primera comida llega el {2}.',
  'خطتك {0} مع {1} جاهزة. تصل أول وجبة في {2}.',
] as const;

/**
 * Anything but an array, undefined included, becomes an empty list, so the caller can map the
 * result without a check.
 */
const listOrEmpty = (value: unknown) => (Array.isArray(value) ? (value as unknown[]) : []);

/** Reads what the customer has chosen. Prices are never taken from the request. */
function readChoice(chosen: Partial<ChosenSubscription>): PlanChoice {
  // Weekday ids count from 1 in the request and from 0 in the plan: "1,3," gives 0 and 2. `filter`
  // drops the empty piece after the last comma, which would otherwise become -1.
  const weekdayIds = textFromRequest(chosen.SelectedDays).split(',').filter(Boolean);
  // The cast checks nothing about the entries. That is why the mapping below reads `day?.date`: a
  // null entry gives NaN instead of an exception.
  const monthDates = listOrEmpty(chosen.MonthSelectedDates) as ChosenSubscription['MonthSelectedDates'];
  // A missing number becomes NaN and is passed on like that, except for the address, where `|| 0`
  // turns it into 0. The schedule type is passed on exactly as it came.
  return {
    dishId: Number(chosen.ProductId),
    isTrial: !!chosen.FreeTrialsEnabled,
    start: dayFromRequest(chosen.StartDate),
    schedule: chosen.SubscriptionScheduleTypeId!,
    weekdays: weekdayIds.map((id) => Number(id) - 1),
    monthDays: monthDates.map((day) => Number(day?.date)),
    slotId: Number(chosen.SubscriptionSlotId),
    tenureId: Number(chosen.SubscriptionTenureId),
    quantity: Number(chosen.Quantity),
    addressId: Number(chosen.AddressId) || 0,
  };
}

/**
 * Reads the submitted order. Its amounts are those that the customer has seen. The server calculates them again, and
 * refuses the order if they have changed.
 */
function readInput(review: Partial<ReviewedSubscription>): PlanCheckoutInput {
  // Only real numbers count as amounts. A text such as "12.50" becomes undefined, just like a
  // missing amount, and so can't be mistaken for 0.
  const asAmount = (value: unknown) => (typeof value === 'number' ? roundToCents(value) : undefined);
  const walletAmount = asAmount(review.EwalletAmount);
  // The wallet is used only for an amount above 0 after rounding; a missing, zero or negative
  // amount leaves it out. The coupon code is put in capitals, so "save" and "SAVE" are the same
  // code.
  return {
    quoteId: String(review.QuoteId),
    paymentMethod: textFromRequest(review.PaymentMethodSystemName),
    usesWallet: !!walletAmount && walletAmount > 0,
    walletPassword: textFromRequest(review.EwalletPassword),
    seen: {
      coupon: textFromRequest(review.DiscountCouponCode).toUpperCase(),
      toPay: asAmount(review.AmountToPay),
      fromWallet: walletAmount,
    },
  };
}

export const subscriptionCheckout: Actions = {
  'POST Subscription/GetReviewSubscriptionInfo': (
    { c }: { c: Partial<ChosenSubscription> },
    { language, market, member },
  ) => {
    const quote = market.planCheckout.createQuote(member, readChoice(c));
    return { r: encryptJson<SubscriptionReviewModel>(reviewModel(market, member, quote, language)) };
  },

  /** If the customer pays online, the reply contains the token of the payment page instead of a subscription. */
  'POST Subscription/CustomerSubscription': (
    { c }: { c: Partial<ReviewedSubscription> },
    { language, market, member, token },
  ) => {
    const placed = market.planCheckout.placeOrder(member, token, readInput(c));
    // `placeOrder` returns one of two shapes, and the presence of `paymentToken` tells them apart.
    // The token is encrypted as bare text, not as JSON. After this line the compiler knows that
    // `placed` is a subscription.
    if ('paymentToken' in placed) return { r: encrypt(placed.paymentToken) };
    return { r: encryptJson<PlacedSubscription>(placedSubscription(market, placed, language)) };
  },

  'POST Subscription/CustomerSubscriptionNotifications': ({ o }: { o: string }, { market, member }) => {
    const subscription = market.subscriptions.find(member, o);
    const { dish, id } = subscription;
    // The first element is announced as the day of the first meal, so `deliveryDays` has to list
    // the days in ascending order.
    const [firstDay] = market.subscriptions.deliveryDays(subscription);
    // The key contains the subscription's id, such as `subscription 42`, so a repeated call names
    // the same message again. Dish and vendor names are escaped before they fill {0} and {1},
    // since characters such as `<` would otherwise count as markup.
    market.notifications.notifyOnce(
      `subscription ${id}`,
      member.id,
      inEachLanguage((language) =>
        translate(
          planStartedText,
          language,
          escapeHtml(dish.name),
          escapeHtml(dish.vendor.name),
          formatDay(firstDay, language),
        ),
      ),
    );
    return {};
  },
};
