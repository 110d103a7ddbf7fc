import { msPerHour, msPerMinute } from '../../../src/common/durations.ts';
import type { CalendarDay } from '../../../src/common/calendar-day.ts';
import { OrderStatus } from '../../../src/common/enums.ts';
import { translate, type LanguageId, type Texts } from '../../texts.ts';
import { isCancelledOrRejected } from '../orders/order-status.ts';

const { Cancelled, Complete, Confirmed, OnGoing, Placed, Rejected, Rescheduled } = OrderStatus;

export interface BookingStage {
  status: OrderStatus;
  startsAt: number;
  /** The first day of the booking. If the booking is moved, earlier stages keep the old day. */
  day: CalendarDay;
}

const statusTexts: Partial<Record<OrderStatus, Texts>> = {
  [Placed]: ['Sent', 'Enviada', 'تم الإرسال'],
  [Rescheduled]: ['Moved', 'Cambio de fecha', 'تم تغيير الموعد'],
  [Confirmed]: ['Accepted', 'Aceptada', 'مقبول'],
  [OnGoing]: ['In progress', 'En curso', 'قيد التنفيذ'],
  [Complete]: ['Completed', 'Completada', 'مكتمل'],
  [Cancelled]: ['Cancelled', 'Cancelada', 'ملغى'],
  [Rejected]: ['Declined', 'Rechazada', 'مرفوض'],
};

export const bookingStatusText = (status: OrderStatus, language: LanguageId) =>
  translate(statusTexts[status]!, language);

/** The working hours of all providers, in milliseconds after midnight. */
const workStartMs = 9 * msPerHour;
const workEndMs = 17 * msPerHour;

/** A provider works at least this long on a booking. */
const minWorkMs = 4 * msPerHour;

/** Whether the provider still has to accept or decline the booking. */
export const awaitsProvider = (status: OrderStatus) => status === Placed || status === Rescheduled;
export const providerAnswerDelayMs = 3 * msPerMinute;

const midnightOf = ({ day, month, year }: CalendarDay) => new Date(year, month - 1, day).getTime();
export const endOfWork = (day: CalendarDay) => midnightOf(day) + workEndMs;

/**
 * Returns a stage with the given status, and those that follow: the provider accepts the booking after some minutes,
 * starts the work on the first booked day, and completes it on the last one. Nothing follows after a booking is
 * cancelled, rejected or completed.
 */
export function planStages(status: OrderStatus, startsAt: number, days: readonly CalendarDay[]): BookingStage[] {
  const stages: BookingStage[] = [{ status, startsAt, day: days[0] }];
  const addStage = (next: OrderStatus, earliest: number, pauseMs: number) =>
    stages.push({ status: next, startsAt: Math.max(earliest, stages.at(-1)!.startsAt + pauseMs), day: days[0] });
  if (isCancelledOrRejected(status) || status === Complete) return stages;
  if (awaitsProvider(status)) addStage(Confirmed, 0, providerAnswerDelayMs);
  if (status !== OnGoing) addStage(OnGoing, midnightOf(days[0]) + workStartMs, msPerMinute);
  addStage(Complete, endOfWork(days.at(-1)!), minWorkMs);
  return stages;
}
