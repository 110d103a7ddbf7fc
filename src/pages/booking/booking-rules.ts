import { OrderStatus } from '../../common/enums.ts';
import type { BookingStatusEntry } from '../../records/booking.ts';

const { Cancelled, Complete, Confirmed, OnGoing, Pending, Placed, Rejected, Rescheduled } = OrderStatus;

type ByStatus<T> = Partial<Record<OrderStatus, T>>;

/** The CSS class of each order status. A status without one is shown in the neutral colour. */
export const statusClasses: ByStatus<'good' | 'pending' | 'bad'> = {
  [Placed]: 'pending',
  [Pending]: 'pending',
  [Complete]: 'good',
  [Cancelled]: 'bad',
  [Rejected]: 'bad',
};

/** What the customer can still do with a booking in each status. */
export const possibleActions: ByStatus<readonly ('reschedule' | 'cancel')[]> = {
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

/** The four steps of a booking. Each one is checked by itself: a later step can be done while an earlier one is not. */
export const statusSteps = (entries: readonly BookingStatusEntry[]) =>
  steps.map(({ label, status }) => {
    const reached = entries.find(({ OrderStatus }) => OrderStatus === status);
    return { label, isDone: !!reached, date: reached?.StatusDateLocalString };
  });
