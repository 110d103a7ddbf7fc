import { effect, inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';

export const allBookings = '/service-booking-history';

/** A page about one booking that is opened without it gives way to all bookings. */
export function needsBooking(booking: () => unknown): void {
  const navigation = inject(NavController);
  effect(() => {
    if (!booking()) void navigation.navigateRoot(allBookings);
  });
}
