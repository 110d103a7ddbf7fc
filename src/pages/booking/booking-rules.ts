import { OrderStatus } from '../../common/enums.ts';
import type { BookingStatusEntry } from '../../records/booking.ts';

const { Cancelled, Complete, Confirmed, OnGoing, Pending, Placed, Rejected, Rescheduled } = OrderStatus;

type ByStatus<T> = Partial<Record<OrderStatus, T>>;

/** The CSS classes for the colour of a status. Any other status has the neutral colour. */
export const statusClasses: ByStatus<'good' | 'pending' | 'bad'> = {
  [Placed]: 'pending',
  [Pending]: 'pending',
  [Complete]: 'good',
  [Cancelled]: 'bad',
  [Rejected]: 'bad',
};

export const possibleActions: ByStatus<readonly ('reschedule' | 'cancel')[]> = {
  [Placed]: ['cancel'],
  [Confirmed]: ['reschedule', 'cancel'],
  [Rejected]: ['reschedule'],
  [Rescheduled]: ['reschedule', 'cancel'],
};

const bookingSteps = [
  { status: Placed, label: 'serviceBoookingHisory.label.BookingPlaced' },
  { status: Confirmed, label: 'serviceBoookingHisory.label.Bookingacceptedbyvendor' },
  { status: OnGoing, label: 'serviceBoookingHisory.label.Bookingisinprocess' },
  { status: Complete, label: 'serviceBoookingHisory.label.BookingCompleted' },
];

/**
 * Returns the four steps of a booking. A step is done if `entries` contains its status, even if an earlier step is
 * missing.
 */
export const statusSteps = (entries: readonly BookingStatusEntry[]) =>
  bookingSteps.map(({ label, status }) => {
    const entry = entries.find(({ OrderStatus }) => OrderStatus === status);
    return { label, isDone: !!entry, date: entry?.StatusDateLocalString };
  });
