import { CalendarDay } from '../../../src/common/calendar-day.ts';
import { BookingType, LookingForType, OrderStatus } from '../../../src/common/enums.ts';
import { changeDemoData } from '../demo-data.ts';
import type { TestCommands } from '../test-command.ts';

export const bookingTestCommands: TestCommands = {
  /**
   * Puts a service into the cart. The provider comes to the customer's address, `days` days from today. Returns the id
   * of the cart.
   */
  'customer chooses service': (
    { clock, customers, serviceCarts },
    { addressId, customerId, days, providerId, serviceId },
  ) => {
    const chosenDays = [CalendarDay.fromDate(new Date(clock.now())).plus(days)];
    const [type, lookingFor] = [BookingType.Single, LookingForType.OutCall];
    return serviceCarts.add(customers.byId(customerId)!, {
      providerId,
      serviceId,
      days: chosenDays,
      type,
      lookingFor,
      addressId,
    }).id;
  },
  /** Books the first service that the provider offers. */
  'customer books': ({ bookings, providers }, { customerId, day, providerId }) => {
    const provider = providers.find(providerId)!;
    const [{ price, service: id }] = provider.services;
    const days = [CalendarDay.parse(day)!];
    const draft = { customerId, provider, days, type: BookingType.Single, attachments: [] };
    return bookings.place({ ...draft, services: [{ id, name: 'Visit', price }] }).id;
  },
  'provider sets booking status': ({ bookings }, { bookingId, reason, status }) =>
    bookings.setStatus(bookings.byId(bookingId)!, OrderStatus[status as keyof typeof OrderStatus], reason),
  /** Changes the price of a service. Without a `price`, the provider stops offering it. */
  'provider changes service': ({ providers }, { price, providerId, serviceId }) => {
    const provider = providers.find(providerId)!;
    const services = provider.services.flatMap((offer) => {
      if (offer.service !== serviceId) return offer;
      return price === undefined ? [] : { ...offer, price };
    });
    changeDemoData(provider, { services });
  },
  'provider sets holidays': ({ providers }, { days, providerId }) =>
    providers.setHolidays(
      providerId,
      (days as string[]).map((day) => CalendarDay.parse(day)!),
    ),
  'operator changes booking': ({ settings }, { keys }) => Object.assign(settings.booking, keys),
  'operator freezes bookings': ({ bookings }) => bookings.freeze(),
};
