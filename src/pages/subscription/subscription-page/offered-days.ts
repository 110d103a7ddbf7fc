import { CalendarDay } from '../../../common/calendar-day.ts';
import { deliveryDays, canDeliverOn, type ClosedDays } from '../../../common/delivery-days.ts';
import { SubscriptionScheduleType } from '../../../common/enums.ts';
import type { ProductSubscriptionTimeSlot, SubscriptionInfo } from '../../../records/subscription.ts';

const oneDelivery = {
  schedule: SubscriptionScheduleType.Daily,
  weekdays: [0, 1, 2, 3, 4, 5, 6],
  monthDays: [],
  deliveryCount: 1,
};

/**
 * Converts the vendor's holidays and the customer's vacation days in `info` to texts such as "2027-01-31". `parseDate`
 * understands the server's date format.
 */
export function withIsoDays(
  info: SubscriptionInfo,
  parseDate: (date: string) => CalendarDay | undefined,
): SubscriptionInfo {
  const toIsoDay = (date: string) => parseDate(date)?.toString() ?? date;
  return {
    ...info,
    VendorHolidays: info.VendorHolidays.map((holiday) => ({ ...holiday, Date: toIsoDay(holiday.Date) })),
    CustomerVacationDates: info.CustomerVacationDates.map(toIsoDay),
  };
}

/** The days on which the vendor doesn't deliver or the customer is away. */
function closedDays({ CustomerVacationDates, VendorHolidays, VendorSchedules }: SubscriptionInfo): ClosedDays {
  const closedWeekdays = VendorSchedules.flatMap(({ IsOpen, WeekDayId }) => (IsOpen ? [] : [WeekDayId - 1]));
  const texts = [...VendorHolidays.map(({ Date: text }) => text), ...CustomerVacationDates];
  return { weekdays: closedWeekdays, days: texts.flatMap((text) => CalendarDay.parse(text) ?? []) };
}

/** Today if one of today's delivery times is still available, otherwise tomorrow. */
const earliestDay = ({ ProductSubscriptionTimeSlots: slots }: SubscriptionInfo, today: CalendarDay): CalendarDay =>
  slots.some(({ Available }) => Available) ? today : today.plus(1);

export function firstStartDay(info: SubscriptionInfo, today: CalendarDay, wantedStart = today): CalendarDay {
  const earliest = earliestDay(info, today);
  const start = wantedStart < earliest ? earliest : wantedStart;
  return deliveryDays({ ...oneDelivery, start }, closedDays(info))[0] ?? start;
}

/** The delivery times that are available for a start day. For today, those that are over are left out. */
export const slotsForStart = (start: CalendarDay, slots: readonly ProductSubscriptionTimeSlot[], today: CalendarDay) =>
  slots.filter(({ Available }) => Available || start > today);

export function startDayChecker(info: SubscriptionInfo, today: CalendarDay): (day: CalendarDay) => boolean {
  const [closed, earliest] = [closedDays(info), earliestDay(info, today)];
  return (day) => day >= earliest && canDeliverOn(day, closed);
}
