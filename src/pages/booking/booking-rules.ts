import { OrderStatus } from '../../common/enums.ts';
import type { BookingStatusEntry } from '../../records/booking.ts';

const { Cancelled, Complete, Confirmed, OnGoing, Pending, Placed, Rejected, Rescheduled } = OrderStatus;

type ByStatus<T> = Partial<Record<OrderStatus, T>>;

/** The look of a status; the others are neither good nor bad. */
export const statusLook: ByStatus<'good' | 'pending' | 'bad'> = {
  [Placed]: 'pending',
  [Pending]: 'pending',
  [Complete]: 'good',
  [Cancelled]: 'bad',
  [Rejected]: 'bad',
};

/** What the customer can still do about a booking. */
export const waysOn: ByStatus<readonly ('reschedule' | 'cancel')[]> = {
  [Placed]: ['cancel'],
  [Confirmed]: ['reschedule', 'cancel'],
  [Rejected]: ['reschedule'],
  [Rescheduled]: ['reschedule', 'cancel'],
};

const steps = [
  { status: Placed, label: 'serviceBoookingHisory.label.BookingPlaced' },
  { status: Confirmed, label: 'serviceBoookingHisory.label.Bookingacceptedbyvendor' },
  { status: OnGoing, label: 'serviceBoookingHisory.label.Bookingisinprocess' },
  { status: Complete, label: 'serviceBoookingHisory.label.BookingCompleted' },
];

/** The steps of every booking, each judged alone: a later one can be done while an earlier one is not. */
export const statusSteps = (entries: readonly BookingStatusEntry[]) =>
  steps.map(({ label, status }) => {
    const reached = entries.find(({ OrderStatus }) => OrderStatus === status);
    return { label, isDone: !!reached, at: reached?.StatusDateLocalString };
  });
