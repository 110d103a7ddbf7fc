import type { CalendarDay } from '../../../common/calendar-day.ts';
import { SubscriptionType } from '../../../common/enums.ts';
import type { SelectListItem } from '../../../records/envelope.ts';
import type { SubscriptionInfo } from '../../../records/subscription.ts';
import { firstStartDay, slotsForStart, startDayChecker } from './offered-days.ts';
import { tenuresFor, type PlanChoices } from './plan-choices.ts';

const toOptions = (entries: readonly { Id: number; Name: string }[]): SelectListItem[] =>
  entries.map(({ Id, Name }) => ({ Text: Name, Value: String(Id) }));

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
