/*
 * Turns the server's subscription info and the customer's choices into what the form shows and
 * into the terms that are compared for changes. `planView` builds the option lists and day checks
 * for one given day. `planTerms` then reads that result, so its tenure and slot texts come from
 * the same filtered lists that the form offers. Neither function keeps any state.
 */
import type { CalendarDay } from '../../../common/calendar-day.ts';
import { SubscriptionScheduleType, SubscriptionType } from '../../../common/enums.ts';
import type { Term, Terms } from '../../../components/widgets/agreement/agreement.ts';
import type { SelectListItem } from '../../../records/envelope.ts';
import type { SubscriptionInfo } from '../../../records/subscription.ts';
import { firstStartDay, slotsForStart, startDayChecker } from './offered-days.ts';
import { tenuresFor, type PlanChoices } from './plan-choices.ts';

/**
 * `Value` has to be a string here, so Id 12 becomes '12'. `textOf` below converts it back to a
 * number to compare it with a chosen id.
 */
const toOptions = (entries: readonly { Id: number; Name: string }[]): SelectListItem[] =>
  entries.map(({ Id, Name }) => ({ Text: Name, Value: String(Id) }));

export type PlanView = ReturnType<typeof planView>;

/**
 * The choices are passed on as they are. The caller has to reduce them to possible ones first, as
 * the page does with `possibleChoices`.
 */
export function planView(info: SubscriptionInfo, choices: PlanChoices, today: CalendarDay) {
  const slots = info.ProductSubscriptionTimeSlots;
  const isTrial = choices.type === SubscriptionType.FreeTrial;
  return {
    info,
    choices,
    isTrial,
    tenures: toOptions(tenuresFor(choices.type, info)),
    slots: toOptions(slotsForStart(choices.start, slots, today)),
    hasSchedules: !isTrial && info.Weekdays.length > 0 && info.SubscriptionScheduleTypes.length > 0,
    firstStart: firstStartDay(info, today),
    isDayOffered: startDayChecker(info, today),
  };
}

/** The chosen days of the week or the month; empty if the schedule has none. */
function chosenDays({ monthDays, schedule, weekdays }: PlanChoices, { Weekdays }: SubscriptionInfo): Term[] {
  if (schedule === SubscriptionScheduleType.Monthly) return monthDays.map((day) => ({ text: `${day}` }));
  if (schedule !== SubscriptionScheduleType.Weekly) return [];
  // Filtering the vendor's list keeps its order and drops ids it no longer contains: with Weekdays
  // 1 to 7 and chosen ids 5, 1 and 9, the result is days 1 and 5.
  return Weekdays.filter(({ id }) => weekdays.includes(id)).map(({ dayName, id }) => ({ id, text: dayName }));
}

/** What the customer has chosen, as far as the vendor or a new day can change it. */
export function planTerms({ choices, hasSchedules, info, slots, tenures }: PlanView, startDate: string): Terms {
  // Gives undefined if no option has the id, for example when the chosen slot is no longer in the
  // list.
  const textOf = (options: readonly SelectListItem[], id: number) =>
    options.find(({ Value }) => Number(Value) === id)?.Text;
  return {
    'subscription.type': textOf(info.SubscriptionTypes, choices.type),
    'Schedule.Title': hasSchedules ? textOf(info.SubscriptionScheduleTypes, choices.schedule) : '',
    'selected.days': hasSchedules ? chosenDays(choices, info) : [],
    'account.customerorders.recurringorders.startdate': startDate,
    'subscription.tenure': textOf(tenures, choices.tenureId),
    'common.slot': textOf(slots, choices.slotId),
  };
}
