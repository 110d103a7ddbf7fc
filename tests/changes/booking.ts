/*
 * Describes what can change between opening the payment page of a service booking and tapping
 * "Confirm booking". The spec that runs these entries imports the modules of this folder by their
 * file names and merges their exported changes, so that export name has to stay. It calls open,
 * then happens, then taps the button, checks the texts, and taps again after goesOn.
 */
import type { Page } from '@playwright/test';
import { CalendarDay } from '../../src/common/calendar-day.ts';
import { button, chooseDayInCalendar, type Demo, goToNoon, modal, openAsCustomer } from '../fixtures.ts';
import { storedChoices } from '../stored-values.ts';
import type { Change, Changes } from './change.ts';

const customerId = 1001;
const providerId = 1112;
const [tap, lamp] = [1718, 1720];

/** Puts services into the cart, and goes to the page that books them. */
const openPayment =
  (serviceIds: number[] = [tap], days = 3) =>
  async (page: Page, demo: Demo) => {
    for (const serviceId of serviceIds) {
      const choice = { customerId, providerId, serviceId, days, addressId: 2001 };
      await demo.runCommand('customer', 'chooses service', choice);
    }
    const place = await storedChoices(demo, await demo.signIn(customerId));
    await openAsCustomer(page, demo, customerId, '/service-booking-cart', place);
    await button(page, 'Continue').click();
    await button(page, 'Confirm booking').waitFor();
  };

/**
 * Spread first in the entries below, so that a field an entry sets itself, such as open, wins.
 */
const booking: Pick<Change, 'customerId' | 'open' | 'opens' | 'order' | 'taps'> = {
  customerId,
  open: openPayment(),
  taps: ['Confirm booking'],
  order: 'POST ServiceOrders/ProceedServiceBooking',
  opens: 'app-service-booking-success',
};

export const changes: Changes = {
  'the booked day passes': {
    ...booking,
    open: openPayment([tap], 0),
    // Booked for today with 0 days, the visit is over at noon tomorrow. Three days from today
    // still lies ahead then.
    happens: (demo, page) => goToNoon(page, demo, 'tomorrow'),
    reads: [/Booked for: .* no longer available/, 'This date has passed.'],
    goesOn: (page) => chooseDayInCalendar(page, CalendarDay.today().plus(3)),
  },
  'the provider is sent to another floor': {
    ...booking,
    happens: (demo) => demo.runCommand('customer', 'edits address', { customerId, Address1: '54 Paprika Row, attic' }),
    reads: [/Where: 54 Paprika Row, Flat 3, .* 54 Paprika Row, attic/],
  },
  'the address of a booking is deleted': {
    ...booking,
    happens: (demo) => demo.runCommand('customer', 'deletes address', { addressId: 2001, customerId }),
    reads: [/Where: 54 Paprika Row, .* no longer available/],
    async goesOn(page) {
      await modal(page)
        .getByRole('button', { name: /^Work,/ })
        .click();
      // Waits until the new address is shown, so the second tap doesn't come too early.
      await page.getByText('283 West Rampart').waitFor();
    },
  },
  'a provider stops offering a service': {
    ...booking,
    open: openPayment([tap, lamp]),
    // The lamp accounts for 45 of the 103 dollars, which leaves 58 for the tap. The rest can be
    // booked without a new choice.
    happens: (demo) => demo.runCommand('provider', 'changes service', { providerId, serviceId: lamp }),
    reads: [/Services: Lamp, socket or switch no longer available/, /Total to pay: \$ 103\.00 \$ 58\.00/],
  },
};
