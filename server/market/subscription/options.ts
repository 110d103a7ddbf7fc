/*
 * Collects what a customer can choose from when subscribing to a dish: types, schedules, tenures,
 * time slots and days. `subscriptionInfo` gets the offer first, which throws if the dish can't be
 * subscribed to, and then adds the closed days, the customer's vacation and the end of a
 * subscription that is still active. The small helpers turn ids and weekday numbers into
 * translated list items. Weekdays are counted from 0 for Sunday inside the code, but from 1 in the
 * ids that are sent.
 */
import type { CalendarDay } from '../../../src/common/calendar-day.ts';
import { SubscriptionScheduleType, SubscriptionType } from '../../../src/common/enums.ts';
import type { SelectListItem } from '../../../src/records/envelope.ts';
import type { SubscriptionInfo, SubscriptionWeekday } from '../../../src/records/subscription.ts';
import { scheduleNames, typeNames, type Kitchen } from '../../data/subscriptions.ts';
import { weekdays } from '../../data/vendors.ts';
import { nameIn, translate, weekdayName, type LanguageId, type Texts } from '../../texts.ts';
import type { Customer } from '../account/customers.ts';
import { dayAsDateTime } from '../clock.ts';
import { formatTimeSlot } from '../food-order/slots.ts';
import type { Market } from '../market.ts';
import { canStillOrder, findPlanOffer, type PlanOffer } from './offer.ts';

const mondayIndex = 1;
/**
 * Rotates the indexes so that Sunday comes last: 1, 2, 3, 4, 5, 6, 0.
 */
const weekdaysFromMonday = weekdays.map((_, index) => (index + mondayIndex) % weekdays.length);

/**
 * Makes the first id the selected one, so the order of `ids` decides the default. Each id must
 * have an entry in `names`.
 */
const makeSelectList = (
  names: ReadonlyMap<number, Texts>,
  ids: readonly number[],
  language: LanguageId,
): SelectListItem[] =>
  ids.map((id, index) => ({ Text: translate(names.get(id)!, language), Value: String(id), Selected: !index }));

/**
 * A kitchen without a `schedules` list offers them all. `hasSchedule` in make-plan.ts follows the
 * same rule; if the two differ, customers can be shown a schedule that is then refused.
 */
function scheduleIds({ schedules }: Kitchen): number[] {
  const allSchedules = Object.entries(SubscriptionScheduleType) as [keyof typeof SubscriptionScheduleType, number][];
  return allSchedules.flatMap(([name, id]) => (!schedules || schedules.includes(name) ? [id] : []));
}

/**
 * The weekdays as the server sends them, starting with Monday. `closedWeekdays` has the numbers of the weekdays without
 * deliveries: 0 is Sunday, 1 is Monday.
 */
export const weekdayModels = (closedWeekdays: readonly number[], language: LanguageId): SubscriptionWeekday[] =>
  weekdaysFromMonday.map((weekday) => ({
    id: weekday + 1,
    day: weekdayName(weekday, language, 'short'),
    dayName: weekdayName(weekday, language, 'long'),
    isDisabled: closedWeekdays.includes(weekday),
  }));

/** The menu of each day. Some plans have a menu for each week instead; then `day` is a text like "Week 1". */
export const dailyMenu = ({ menus }: PlanOffer, language: LanguageId) =>
  menus.map(({ day, text }) => ({
    Weekday: weekdays.includes(day) ? weekdayName(weekdays.indexOf(day), language, 'long') : day,
    ShortDescription: text,
  }));

/** The last delivery day of the customer's active subscriptions to a dish; undefined if there are none. */
function findLastDeliveryDay(
  { clock, subscriptions }: Market,
  customer: Customer,
  dishId: number,
): CalendarDay | undefined {
  // Subscriptions with an `end` don't count, even if they had deliveries planned for later.
  const subscriptionsToDish = subscriptions.ofCustomer(customer).filter(({ dish, end }) => dish.id === dishId && !end);
  // `slice(-1)` gives an empty list for a subscription without delivery days, so no undefined gets
  // into the sort.
  const lastDays = subscriptionsToDish
    .flatMap((one) => subscriptions.deliveryDays(one).slice(-1))
    .sort((one, other) => +one - +other);
  // The days are in ascending order, so this finds the latest one that isn't over. With last days
  // on the 3rd, 12th and 20th and today the 10th, it is the 20th; if all have passed, it is
  // undefined.
  return lastDays.findLast((day) => day >= clock.today());
}

export function subscriptionInfo(
  market: Market,
  customer: Customer,
  dishId: number,
  { language, site }: { language: LanguageId; site: string },
): SubscriptionInfo {
  const { catalogue, clock, subscriptions } = market;
  const offer = findPlanOffer(catalogue, dishId);
  const { dish, kitchen, tenures } = offer;
  const { days: closedDays, weekdays: closedWeekdays } = subscriptions.closedDays(kitchen.vendor);
  const lastDeliveryDay = findLastDeliveryDay(market, customer, dishId);
  // The free trial is listed only if the offer has a trial tenure, which depends on the dish as
  // well as the kitchen.
  const types = tenures.some(({ trial }) => trial) ? Object.values(SubscriptionType) : [SubscriptionType.Subscription];
  const { DefaultPictureModel, Name, ProductPrice, VendorId } = catalogue.overview(dish, {
    customer,
    currency: customer.currency,
    site,
  });
  // `NoOfDays` is the number of meals in the tenure, not a span of calendar days. `Available`
  // holds only for a delivery today; a slot that is too late now can still be chosen for a later
  // start.
  return {
    ProductId: dishId,
    Product: { Name, VendorId, DefaultPictureModel, ProductPrice },
    SubscriptionSettings: { NumberOfDaysToSelectForMonthlySchedule: kitchen.monthlyLimit },
    SubscriptionTypes: makeSelectList(typeNames, types, language),
    SubscriptionScheduleTypes: makeSelectList(scheduleNames, scheduleIds(kitchen), language),
    ProductSubscriptionTenures: tenures.map(({ id, meals, trial = false, ...names }) => ({
      Id: id,
      Name: nameIn(names, language),
      NoOfDays: meals,
      FreeTrialsEnabled: trial,
      SubscriptionEnabled: !trial,
    })),
    ProductSubscriptionTimeSlots: kitchen.slots.map((slot) => ({
      Id: slot.id,
      Name: formatTimeSlot(slot.from, slot.to, language),
      Available: canStillOrder(slot, clock.now()),
    })),
    Weekdays: weekdayModels(closedWeekdays, language),
    VendorSchedules: weekdays.map((_, index) => ({ WeekDayId: index + 1, IsOpen: !closedWeekdays.includes(index) })),
    VendorHolidays: closedDays.map((day) => ({ Date: dayAsDateTime(day) })),
    CustomerVacationDates: subscriptions.vacationDays(customer).map(dayAsDateTime),
    ActiveSubscription: lastDeliveryDay ? { EndDate: dayAsDateTime(lastDeliveryDay) } : null,
    ProductDaywiseDescriptions: dailyMenu(offer, language),
  };
}
