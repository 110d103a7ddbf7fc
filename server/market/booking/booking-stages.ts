import { msPerHour, msPerMinute } from '../../../src/common/durations.ts';
import type { CalendarDay } from '../../../src/common/calendar-day.ts';
import { OrderStatus } from '../../../src/common/enums.ts';
import { translate, type LanguageId, type Texts } from '../../texts.ts';
import { isOff } from '../orders/order-status.ts';

const { Cancelled, Complete, Confirmed, OnGoing, Placed, Rejected, Rescheduled } = OrderStatus;

/** A status and when it begins. */
export interface BookingStage {
  status: OrderStatus;
  at: number;
  /** The first day of the booking, as it stood then. */
  day: CalendarDay;
}

const texts: Partial<Record<OrderStatus, Texts>> = {
  [Placed]: ['Sent', 'Enviada', 'تم الإرسال'],
  [Rescheduled]: ['Moved', 'Cambio de fecha', 'تم تغيير الموعد'],
  [Confirmed]: ['Accepted', 'Aceptada', 'مقبول'],
  [OnGoing]: ['In progress', 'En curso', 'قيد التنفيذ'],
  [Complete]: ['Completed', 'Completada', 'مكتمل'],
  [Cancelled]: ['Cancelled', 'Cancelada', 'ملغى'],
  [Rejected]: ['Declined', 'Rechazada', 'مرفوض'],
};

export const bookingStatusText = (status: OrderStatus, language: LanguageId) => translate(texts[status]!, language);

/** On the booked day. */
const begins = 9 * msPerHour;
const ends = 17 * msPerHour;
const shortestWork = 4 * msPerHour;

/** What the provider has yet to agree to. */
export const isOpen = (status: OrderStatus) => status === Placed || status === Rescheduled;
export const answerTime = 3 * msPerMinute;

const midnight = ({ day, month, year }: CalendarDay) => new Date(year, month - 1, day).getTime();
export const endOfWork = (day: CalendarDay) => midnight(day) + ends;

/** What follows from a status by itself: an answer after a while, work on the booked days, and its end. */
export function plan(status: OrderStatus, from: number, days: readonly CalendarDay[]): BookingStage[] {
  const stages: BookingStage[] = [{ status, at: from, day: days[0] }];
  const follows = (next: OrderStatus, due: number, pause: number) =>
    stages.push({ status: next, at: Math.max(due, stages.at(-1)!.at + pause), day: days[0] });
  if (isOff(status) || status === Complete) return stages;
  if (isOpen(status)) follows(Confirmed, 0, answerTime);
  if (status !== OnGoing) follows(OnGoing, midnight(days[0]) + begins, msPerMinute);
  follows(Complete, endOfWork(days.at(-1)!), shortestWork);
  return stages;
}
