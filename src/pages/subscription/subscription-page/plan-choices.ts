import { CalendarDay } from '../../../common/calendar-day.ts';
import { SubscriptionScheduleType, SubscriptionType } from '../../../common/enums.ts';
import type { SubscriptionInfo, SubscriptionWeekday } from '../../../records/subscription.ts';
import { firstStart, slotsFrom, startDays } from './offered-days.ts';

const { Daily, Monthly, Weekly } = SubscriptionScheduleType;

/** What a sheet changes: nothing of it counts before it is confirmed. */
export interface DayChoices {
  start: CalendarDay;
  /** Ids of the checked ones. */
  weekdays: readonly number[];
  /** Days of the month in which the plan starts. */
  monthDays: readonly number[];
}

/** What a customer has chosen of a subscription's offer. */
export interface PlanChoices extends DayChoices {
  type: SubscriptionType;
  schedule: SubscriptionScheduleType;
  quantity: number;
  /** 0: none yet, as for the slot. */
  tenureId: number;
  slotId: number;
}

const idsOfOpen = (weekdays: readonly SubscriptionWeekday[]) =>
  weekdays.flatMap(({ id, isDisabled }) => (isDisabled ? [] : [id]));

export const tenuresFor = (type: SubscriptionType, { ProductSubscriptionTenures: all }: SubscriptionInfo) =>
  all.filter((one) => (type === SubscriptionType.FreeTrial ? one.FreeTrialsEnabled : one.SubscriptionEnabled));

/** A free trial is one portion on every open day, so that only its length is left to choose. */
export function withType(choices: PlanChoices, type: SubscriptionType, info: SubscriptionInfo): PlanChoices {
  const isTrial = type === SubscriptionType.FreeTrial;
  return {
    ...choices,
    type,
    quantity: 1,
    tenureId: (isTrial && tenuresFor(type, info)[0]?.Id) || 0,
    weekdays: isTrial ? [] : idsOfOpen(info.Weekdays),
  };
}

export function firstChoices(info: SubscriptionInfo, today: CalendarDay): PlanChoices {
  const schedules = info.SubscriptionScheduleTypes.map(({ Value }) => Number(Value) as SubscriptionScheduleType);
  const schedule = schedules.includes(Daily) ? Daily : (schedules[0] ?? Daily);
  const type = Number(info.SubscriptionTypes[0]?.Value ?? SubscriptionType.Subscription) as SubscriptionType;
  const start = firstStart(info, today);
  const nothing = { start, schedule, type, quantity: 1, slotId: 0, tenureId: 0, weekdays: [], monthDays: [] };
  return withType(nothing, type, info);
}

/** Slot and days of the month belong to the first day, and go with it. */
export const withStart = (choices: PlanChoices, start: CalendarDay): PlanChoices =>
  +start === +choices.start ? choices : { ...choices, start, monthDays: [], slotId: 0 };

/** Weekdays that were chosen before count for the weekly schedule alone. */
export const withSchedule = (
  choices: PlanChoices,
  schedule: SubscriptionScheduleType,
  { Weekdays }: SubscriptionInfo,
): PlanChoices => ({ ...choices, schedule, weekdays: idsOfOpen(Weekdays) });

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

/** The day on which a plan with days of the month really starts. */
export const firstMonthDay = ({ monthDays, start }: DayChoices): CalendarDay =>
  monthDays.length ? new CalendarDay(start.year, start.month, Math.min(...monthDays)) : start;

/** What is left of chosen days as time passes. */
export function standingDays<Choices extends DayChoices>(
  choices: Choices,
  info: SubscriptionInfo,
  today: CalendarDay,
): Choices {
  const { month, year } = choices.start;
  const start = firstStart(info, today, choices.start);
  const isMonthOver = start.month !== month || start.year !== year;
  const canStart = startDays(info, today);
  const monthDays = isMonthOver ? [] : choices.monthDays.filter((day) => canStart(new CalendarDay(year, month, day)));
  return { ...choices, start, monthDays };
}

/** What is left of all choices as things stand now: slots close, too, while somebody chooses. */
export function standing(choices: PlanChoices, info: SubscriptionInfo, today: CalendarDay): PlanChoices {
  const { schedule, slotId, tenureId, type } = choices;
  const left = standingDays(choices, info, today);
  const isMonthly = schedule === Monthly && type === SubscriptionType.Subscription;
  const start = isMonthly ? firstMonthDay(left) : left.start;
  const slots = slotsFrom(start, info.ProductSubscriptionTimeSlots, today);
  return {
    ...left,
    start,
    slotId: slots.some(({ Id }) => Id === slotId) ? slotId : 0,
    tenureId: tenuresFor(type, info).some(({ Id }) => Id === tenureId) ? tenureId : 0,
  };
}

const faults = {
  tenure: 'tenure.is.required',
  slot: 'delivery.slot.required',
  days: 'Select.atleast.one.day.required',
} as const;

/** The labels that say what is still to be chosen, in their order. */
export function missingChoices(choices: PlanChoices): Partial<typeof faults> {
  const { monthDays, schedule, slotId, tenureId, type, weekdays } = choices;
  const hasDays = weekdays.length > 0 && (schedule !== Monthly || monthDays.length > 0);
  return {
    ...(!tenureId && { tenure: faults.tenure }),
    ...(!slotId && { slot: faults.slot }),
    ...(!hasDays && type !== SubscriptionType.FreeTrial && { days: faults.days }),
  };
}
