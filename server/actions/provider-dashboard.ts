/*
 * Gives providers the figures of their dashboard and lets them switch their availability on or
 * off. `requireProvider()` is the gate for this: it maps the signed-in member to a provider, whose
 * id then selects the bookings. Other action files use it as well.
 */
import { CalendarDay } from '../../src/common/calendar-day.ts';
import { OrderStatus } from '../../src/common/enums.ts';
import { roundToCents } from '../../src/common/money.ts';
import type { ProviderDashboard } from '../../src/records/booking.ts';
import { encryptJson, encryptValue } from '../cipher.ts';
import { pricePerDay } from '../market/booking/bookings.ts';
import { localTime } from '../market/clock.ts';
import { fromDollars } from '../market/money.ts';
import { isCancelledOrRejected } from '../market/orders/order-status.ts';
import { Refusal } from '../refusal.ts';
import { success, type Actions, type Context } from './action.ts';

/**
 * The texts are in the order English, Spanish, Arabic.
 */
const notAProviderText = [
  'This page is for people who offer services.',
  'Esta página es para quienes ofrecen servicios.',
  'هذه الصفحة لمقدمي الخدمات.',
] as const;

/** Returns the signed-in provider. Throws a refusal if the customer is not a provider. */
export function requireProvider({ market, member }: Context) {
  const provider = market.providers.byAccount(member.id);
  if (!provider) throw new Refusal(notAProviderText);
  return provider;
}

/** Whether a day is in the current week, from Monday to Sunday. */
function isThisWeek(day: CalendarDay, now: number): boolean {
  // Steps back to Monday, with weekdays counted from Sunday as 0. On a Wednesday, (3 + 6) % 7 = 2
  // days back; on a Sunday, (0 + 6) % 7 = 6, so Sunday closes the week instead of opening it. The
  // next Monday is excluded.
  const today = CalendarDay.fromDate(new Date(now));
  const monday = today.plus(-((today.weekday + 6) % 7));
  return +day >= +monday && +day < +monday.plus(7);
}

function priorityPackageFields({ market, member }: Context) {
  // Packages are recorded under the member's id, not the provider's. A purchase that has run out
  // can still be reported as purchased, since the two flags are determined separately.
  const purchase = market.priorityPackages.ofCustomer(member.id);
  return {
    IsSubscriptionActive: market.priorityPackages.isActive(member.id),
    IsSubscriptionpurchased: !!purchase,
    SubscriptionData: purchase
      ? { Name: purchase.package.name, Code: purchase.package.code, ValidTillDateLocal: localTime(purchase.validTill) }
      : null,
  };
}

export const providerDashboard: Actions = {
  'GET VendorDashboard/GetVendorDashBoardData': (_request, context) => {
    const { market, member } = context;
    const { id } = requireProvider(context);
    // The status is worked out now for each booking and replaces any `status` in the copy. The
    // counts below must use these copies to agree with each other.
    const allBookings = market.bookings
      .ofProvider(id)
      .map((booking) => ({ ...booking, status: market.bookings.status(booking) }));
    const completed = allBookings.filter(({ status }) => status === OrderStatus.Complete);
    // A booking earns its daily price times its days: 20 dollars for 3 days adds 60. Rounding
    // happens once, on the sum, before the conversion to the member's currency.
    const earnedDollars = completed.reduce((sum, { days, services }) => sum + pricePerDay(services) * days.length, 0);
    // `TotalBooking` includes cancelled and rejected bookings, but `ThisWeakBooking` leaves them
    // out. A booking with several days in this week counts once.
    return {
      a: encryptJson<ProviderDashboard>({
        ResponseStatus: true,
        ErrorMessage: '',
        TotalEarning: fromDollars(roundToCents(earnedDollars), member.currency),
        ...priorityPackageFields(context),
        IsAvailable: market.providers.isAvailable(id),
        TotalBooking: allBookings.length,
        CompletedBooking: completed.length,
        AcceptedBooking: allBookings.filter(({ status }) => status === OrderStatus.Confirmed).length,
        ThisWeakBooking: allBookings.filter(
          ({ days, status }) =>
            !isCancelledOrRejected(status) && days.some((day) => isThisWeek(day, market.clock.now())),
        ).length,
      }),
    };
  },

  'GET VendorDashboard/UpdateServiceAvailableStatus': ({ isAvailable }: { isAvailable: string }, context) => {
    // The flag arrives as text, so any value except 'true' switches the provider off.
    context.market.providers.setAvailable(requireProvider(context).id, isAvailable === 'true');
    return { ...success, a: encryptValue('done') };
  },
};
