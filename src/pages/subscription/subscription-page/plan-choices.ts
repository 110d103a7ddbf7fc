import { CalendarDay } from '../../../common/calendar-day.ts';
import { SubscriptionScheduleType, SubscriptionType } from '../../../common/enums.ts';
import type { SelectListItem } from '../../../records/envelope.ts';
import type { SubscriptionInfo, SubscriptionWeekday } from '../../../records/subscription.ts';
import { firstStartDay, slotsForStart, startDayChecker } from './offered-days.ts';

const { Daily, Monthly, Weekly } = SubscriptionScheduleType;

export interface DayChoices {
  start: CalendarDay;
  /** The ids of the selected weekdays. */
  weekdays: readonly number[];
  /** The selected days of the month, such as 5 and 20. They are the same in every month. */
  monthDays: readonly number[];
}

export interface PlanChoices extends DayChoices {
  type: SubscriptionType;
  schedule: SubscriptionScheduleType;
  quantity: number;
  /** The id of the chosen subscription length; 0 until one is chosen. */
  tenureId: number;
  /** The id of the chosen delivery time; 0 until one is chosen. */
  slotId: number;
}

const openWeekdayIds = (weekdays: readonly SubscriptionWeekday[]) =>
  weekdays.flatMap(({ id, isDisabled }) => (isDisabled ? [] : [id]));

/** Returns the wanted value if it is offered, otherwise the first one that is. */
function ifOffered<Value extends number>(wanted: Value, offered: readonly SelectListItem[]): Value {
  const values = offered.map((item) => Number(item.Value) as Value);
  return values.includes(wanted) ? wanted : (values[0] ?? wanted);
}

export const tenuresFor = (type: SubscriptionType, { ProductSubscriptionTenures: tenures }: SubscriptionInfo) =>
  tenures.filter(({ FreeTrialsEnabled, SubscriptionEnabled }) =>
    type === SubscriptionType.FreeTrial ? FreeTrialsEnabled : SubscriptionEnabled,
  );

/**
 * Changes the type of the subscription, and resets its quantity, length and weekdays. In a free trial, the customer
 * can't choose the quantity or the weekdays.
 */
export function withType(choices: PlanChoices, type: SubscriptionType, info: SubscriptionInfo): PlanChoices {
  const isTrial = type === SubscriptionType.FreeTrial;
  return {
    ...choices,
    type,
    quantity: 1,
    tenureId: (isTrial && tenuresFor(type, info)[0]?.Id) || 0,
    weekdays: isTrial ? [] : openWeekdayIds(info.Weekdays),
  };
}

export function initialChoices(info: SubscriptionInfo, today: CalendarDay): PlanChoices {
  const schedule = ifOffered(Daily, info.SubscriptionScheduleTypes);
  const type = Number(info.SubscriptionTypes[0]?.Value ?? SubscriptionType.Subscription) as SubscriptionType;
  const start = firstStartDay(info, today);
  const emptyChoices = { start, schedule, type, quantity: 1, slotId: 0, tenureId: 0, weekdays: [], monthDays: [] };
  return withType(emptyChoices, type, info);
}

/** Changes the first day, and clears the delivery time and the days of the month, which depend on the first day. */
export const withStart = (choices: PlanChoices, start: CalendarDay): PlanChoices =>
  +start === +choices.start ? choices : { ...choices, start, monthDays: [], slotId: 0 };

export const withSchedule = (
  choices: PlanChoices,
  schedule: SubscriptionScheduleType,
  { Weekdays }: SubscriptionInfo,
): PlanChoices => ({ ...choices, schedule, weekdays: openWeekdayIds(Weekdays) });

export const withWeekdays = (choices: PlanChoices, { start, weekdays }: DayChoices): PlanChoices => ({
  ...withStart(choices, start),
  weekdays,
  schedule: Weekly,
});

export const withMonthDays = (choices: PlanChoices, { monthDays, start }: DayChoices): PlanChoices => ({
  ...withStart(choices, start),
  monthDays,
  schedule: Monthly,
});

/** The first delivery day of a monthly plan: the earliest selected day, or the start if none is selected. */
export const firstMonthDay = ({ monthDays, start }: DayChoices): CalendarDay =>
  monthDays.length ? new CalendarDay(start.year, start.month, Math.min(...monthDays)) : start;

/** Removes the days that are over or no longer possible, and moves the first day if necessary. */
export function possibleDays<Choices extends DayChoices>(
  choices: Choices,
  info: SubscriptionInfo,
  today: CalendarDay,
): Choices {
  const { month, year } = choices.start;
  const start = firstStartDay(info, today, choices.start);
  const isMonthOver = start.month !== month || start.year !== year;
  const canStart = startDayChecker(info, today);
  const monthDays = isMonthOver ? [] : choices.monthDays.filter((day) => canStart(new CalendarDay(year, month, day)));
  const openWeekdays = openWeekdayIds(info.Weekdays);
  return { ...choices, start, monthDays, weekdays: choices.weekdays.filter((id) => openWeekdays.includes(id)) };
}

/**
 * Removes the choices that are no longer possible, such as a delivery time that is over, and moves the first day if
 * necessary.
 */
export function possibleChoices(choices: PlanChoices, info: SubscriptionInfo, today: CalendarDay): PlanChoices {
  const type = ifOffered(choices.type, info.SubscriptionTypes);
  if (type !== choices.type) return possibleChoices(withType(choices, type, info), info, today);
  const { slotId, tenureId } = choices;
  const schedule = ifOffered(choices.schedule, info.SubscriptionScheduleTypes);
  const days = possibleDays(choices, info, today);
  const isMonthly = schedule === Monthly && type === SubscriptionType.Subscription;
  const start = isMonthly ? firstMonthDay(days) : days.start;
  const slots = slotsForStart(start, info.ProductSubscriptionTimeSlots, today);
  return {
    ...days,
    schedule,
    start,
    slotId: slots.some(({ Id }) => Id === slotId) ? slotId : 0,
    tenureId: tenuresFor(type, info).some(({ Id }) => Id === tenureId) ? tenureId : 0,
  };
}

const errorLabels = {
  tenure: 'tenure.is.required',
  slot: 'delivery.slot.required',
  days: 'Select.atleast.one.day.required',
} as const;

/** The label keys of the error messages for the missing choices, in their order on the page. */
export function missingChoices(choices: PlanChoices): Partial<typeof errorLabels> {
  const { monthDays, schedule, slotId, tenureId, type, weekdays } = choices;
  const hasDays = weekdays.length > 0 && (schedule !== Monthly || monthDays.length > 0);
  return {
    ...(!tenureId && { tenure: errorLabels.tenure }),
    ...(!slotId && { slot: errorLabels.slot }),
    ...(!hasDays && type !== SubscriptionType.FreeTrial && { days: errorLabels.days }),
  };
}
