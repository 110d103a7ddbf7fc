import type { DayOfWeekSlot, DeliveryTimeSlot } from '../../../records/food-order.ts';

export interface DeliveryTime {
  day: DayOfWeekSlot;
  slot: DeliveryTimeSlot;
}

const freeSlots = ({ DeliveryTimeSlots }: DayOfWeekSlot) => DeliveryTimeSlots.filter(({ DisableSlot }) => !DisableSlot);

/** The first free time of the days, in their order; undefined when everything is taken. */
export function firstFree(days: readonly DayOfWeekSlot[]): DeliveryTime | undefined {
  const day = days.find((one) => freeSlots(one).length > 0);
  return day && { day, slot: freeSlots(day)[0] };
}

/** The chosen time as newer days have it; undefined when it is taken or past. */
export function stillFree(days: readonly DayOfWeekSlot[], chosen?: DeliveryTime): DeliveryTime | undefined {
  const day = days.find((one) => one.Date === chosen?.day.Date);
  const slot = day && freeSlots(day).find(({ TimeSlot }) => TimeSlot === chosen?.slot.TimeSlot);
  return slot && { day, slot };
}

/** The days with the marks that they carry back to the server. */
export const marked = (days: readonly DayOfWeekSlot[], chosen: DeliveryTime | undefined): DayOfWeekSlot[] =>
  days.map((day) => ({ ...day, selectedDay: day.Date === chosen?.day.Date, activeTimeSlots: freeSlots(day).length }));
