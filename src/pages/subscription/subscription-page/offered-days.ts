import type { ProductSubscriptionTimeSlot, SubscriptionInfo } from '../../../records/subscription.ts';
import { CalendarDay } from '../../../utility/calendar-day.ts';
import { isOpen } from '../../../utility/delivery-days.ts';

/** The first day that a subscription can start on: today only while one of today's slots is left. */
export const firstStart = (slots: readonly ProductSubscriptionTimeSlot[], today: CalendarDay): CalendarDay =>
  slots.some(({ Available }) => Available) ? today : today.plus(1);

/** The slots that can be had from a day on. */
export const slotsFrom = (start: CalendarDay, slots: readonly ProductSubscriptionTimeSlot[], today: CalendarDay) =>
  slots.filter(({ Available }) => Available || start > today);

/** Tells the days that can be chosen: the vendor delivers, the customer is there, and it is not too late. */
export function startDays(info: SubscriptionInfo, today: CalendarDay): (day: CalendarDay) => boolean {
  const { CustomerVacationDates, ProductSubscriptionTimeSlots, VendorHolidays, VendorSchedules } = info;
  const first = firstStart(ProductSubscriptionTimeSlots, today);
  const weekdays = VendorSchedules.flatMap(({ IsOpen, WeekDayId }) => (IsOpen ? [] : [WeekDayId - 1]));
  const texts = [...VendorHolidays.map(({ Date: text }) => text), ...CustomerVacationDates];
  const days = texts.flatMap((text) => CalendarDay.parse(text) ?? []);
  return (day) => day >= first && isOpen(day, { weekdays, days });
}
