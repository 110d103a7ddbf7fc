import { CalendarDay } from '../../../src/utility/calendar-day.ts';
import { BookingType, LookingForType } from '../../../src/utility/enums.ts';
import type { Deeds } from '../deed.ts';

export const bookingDeeds: Deeds = {
  /** A visit at one of the customer's addresses, so many days from now. Gives the cart's number. */
  'customer chooses service': (
    { clock, customers, serviceCarts },
    { addressId, customerId, days, providerId, serviceId },
  ) => {
    const day = CalendarDay.of(new Date(clock.now())).plus(days);
    const [type, way] = [BookingType.Single, LookingForType.OutCall];
    return serviceCarts.add(customers.byId(customerId)!, { providerId, serviceId, day, type, way, addressId }).id;
  },
};
