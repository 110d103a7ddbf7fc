/*
 * Builds the record for the review step of a meal plan from a quote. The plan is worked out and
 * priced anew through the market's plan checkout, and the days, totals and selected options are
 * then translated or reshaped for the client. Nothing is changed on the quote, so it can be called
 * repeatedly.
 */
import { SubscriptionScheduleType, SubscriptionType } from '../../../src/common/enums.ts';
import type { SubscriptionReviewModel } from '../../../src/records/subscription.ts';
import { streetAddress } from '../../data/city.ts';
import { scheduleNames, typeNames } from '../../data/subscriptions.ts';
import { translate, type LanguageId } from '../../texts.ts';
import type { Customer } from '../account/customers.ts';
import { dayAsDateTime } from '../clock.ts';
import type { Market } from '../market.ts';
import { dailyMenu, weekdayModels } from './options.ts';
import { planAddress } from './plan-address.ts';
import type { PlanQuote } from './plan-checkout.ts';
import { planTotals } from './price.ts';

/** The quote for a meal plan as the server sends it. */
export function reviewModel(
  market: Market,
  customer: Customer,
  quote: PlanQuote,
  language: LanguageId,
): SubscriptionReviewModel {
  // Without a coupon or the wallet, `toPay` is the full price of the plan. This call refuses if
  // something in the plan isn't available any more, so no model is built then.
  const { address, days, offer, plan, price, toPay } = market.planCheckout.priceOf(customer, quote);
  const { dish } = offer;
  const type = quote.choice.isTrial ? SubscriptionType.FreeTrial : SubscriptionType.Subscription;
  // Weekday ids start at 1 while the plan counts from 0, so id 1 is checked when the plan contains
  // 0. The month days are copied before sorting because sort works in place and would reorder the
  // plan's own list. `EndDate` relies on the plan having at least one day.
  return {
    QuoteId: quote.id,
    CustomerAddress: planAddress(address),
    VendorAddress: {
      Company: dish.vendor.name,
      Address1: dish.vendor.hidesAddress ? '' : streetAddress(dish.vendor.position),
    },
    Weekdays: weekdayModels(market.subscriptions.closedDays(dish.vendor.id).weekdays, language).map((weekday) => ({
      ...weekday,
      isChecked: plan.weekdays.includes(weekday.id - 1),
    })),
    OrderTotals: planTotals(price, days.length, language),
    DiscountBox: { Display: true, IsApplied: false, AppliedDiscountsWithCodes: [], Messages: [] },
    AmountToPay: toPay,
    SelectedDates: days.map(dayAsDateTime),
    ProductDaywiseDescriptions: dailyMenu(offer, language),
    SubscriptionScheduleTypeId: plan.schedule,
    SubscriptionScheduleType: translate(scheduleNames.get(plan.schedule)!, language),
    EndDate: dayAsDateTime(days.at(-1)!),
    MonthSelectedDatesDays:
      plan.schedule === SubscriptionScheduleType.Monthly
        ? [...plan.monthDays].sort((one, other) => one - other).join(', ')
        : '',
    NoOfDeliveries: days.length,
    BypassPaymentMethodSelectionIfOnlyOne: false,
    SubscriptionTypes: [...typeNames].map(([id, texts]) => ({
      Text: translate(texts, language),
      Value: String(id),
      Selected: id === type,
    })),
  };
}
