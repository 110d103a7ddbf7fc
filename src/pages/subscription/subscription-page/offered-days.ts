import { CalendarDay } from '../../../common/calendar-day.ts';
import { deliveryDays, isOpen, type ClosedDays } from '../../../common/delivery-days.ts';
import { SubscriptionScheduleType } from '../../../common/enums.ts';
import type { ProductSubscriptionTimeSlot, SubscriptionInfo } from '../../../records/subscription.ts';

const oneDelivery = {
  schedule: SubscriptionScheduleType.Daily,
  weekdays: [0, 1, 2, 3, 4, 5, 6],
  monthDays: [],
  deliveries: 1,
};

/** The offer with its closed days as we write them. `read` finds the day that a date of a reply names. */
export function withPlainDays(
  info: SubscriptionInfo,
  read: (date: string) => CalendarDay | undefined,
): SubscriptionInfo {
  const plain = (date: string) => read(date)?.toString() ?? date;
  return {
    ...info,
    VendorHolidays: info.VendorHolidays.map((holiday) => ({ ...holiday, Date: plain(holiday.Date) })),
    CustomerVacationDates: info.CustomerVacationDates.map(plain),
  };
}

/** When the vendor doesn't deliver, or the customer is away. */
function closedDays({ CustomerVacationDates, VendorHolidays, VendorSchedules }: SubscriptionInfo): ClosedDays {
  const weekdays = VendorSchedules.flatMap(({ IsOpen, WeekDayId }) => (IsOpen ? [] : [WeekDayId - 1]));
  const texts = [...VendorHolidays.map(({ Date: text }) => text), ...CustomerVacationDates];
  return { weekdays, days: texts.flatMap((text) => CalendarDay.parse(text) ?? []) };
}

/** Today, while one of its slots is left. */
const earliest = ({ ProductSubscriptionTimeSlots: slots }: SubscriptionInfo, today: CalendarDay): CalendarDay =>
  slots.some(({ Available }) => Available) ? today : today.plus(1);

/** The first day from a wanted one on that a subscription can start on. */
export function firstStart(info: SubscriptionInfo, today: CalendarDay, wanted = today): CalendarDay {
  const first = earliest(info, today);
  const start = wanted < first ? first : wanted;
  return deliveryDays({ ...oneDelivery, start }, closedDays(info))[0] ?? start;
}

/** The slots that can be had from a day on. */
export const slotsFrom = (start: CalendarDay, slots: readonly ProductSubscriptionTimeSlot[], today: CalendarDay) =>
  slots.filter(({ Available }) => Available || start > today);

/** Tells the days that can be chosen. */
export function startDays(info: SubscriptionInfo, today: CalendarDay): (day: CalendarDay) => boolean {
  const [closed, first] = [closedDays(info), earliest(info, today)];
  return (day) => day >= first && isOpen(day, closed);
}
