import type { DayOfWeekSlot, DeliveryTimeSlot } from '../../../records/food-order.ts';

export interface DeliveryTime {
  day: DayOfWeekSlot;
  slot: DeliveryTimeSlot;
}

const freeSlots = ({ DeliveryTimeSlots }: DayOfWeekSlot) => DeliveryTimeSlots.filter(({ DisableSlot }) => !DisableSlot);

export function firstFreeTime(days: readonly DayOfWeekSlot[]): DeliveryTime | undefined {
  const day = days.find((candidate) => freeSlots(candidate).length > 0);
  return day && { day, slot: freeSlots(day)[0] };
}

/** Finds the chosen time in newly loaded days; undefined if it is no longer free. */
export function findChosenTimeIfFree(days: readonly DayOfWeekSlot[], chosen?: DeliveryTime): DeliveryTime | undefined {
  const day = days.find(({ Date }) => Date === chosen?.day.Date);
  const { FromTime, ToTime } = chosen?.slot ?? {}; // the text in `TimeSlot` depends on the language
  const slot = day && freeSlots(day).find((free) => free.FromTime === FromTime && free.ToTime === ToTime);
  return slot && { day, slot };
}

/** Adds to each day whether it is chosen and how many of its times are free. The server expects both. */
export const withSelection = (days: readonly DayOfWeekSlot[], chosen: DeliveryTime | undefined): DayOfWeekSlot[] =>
  days.map((day) => ({ ...day, selectedDay: day.Date === chosen?.day.Date, activeTimeSlots: freeSlots(day).length }));
