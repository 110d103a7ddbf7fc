/*
 * Shows a provider the priority packages on offer with the state of their own purchase, and lets
 * them buy one. Both handlers call `requireProvider()` first, so a customer who offers no services
 * is refused before any package is read or bought.
 */
import type { PrioritySubscriptionInfo } from '../../src/records/subscription.ts';
import { encryptJson } from '../cipher.ts';
import { packages } from '../data/subscriptions.ts';
import { fromDollars } from '../market/money.ts';
import type { Actions } from './action.ts';
import { requireProvider } from './provider-dashboard.ts';

/**
 * Writes a time in milliseconds in the `/Date(…)/` notation, so 0 becomes `/Date(0)/`.
 */
const jsonDate = (moment: number) => `/Date(${moment})/`;

/** The actions for priority packages, which put a provider at the top of the search results. */
export const priorityPackages: Actions = {
  'GET PrioritySubscriptionService/GetPrioritySubscription': (_request, context) => {
    const { market, member } = context;
    requireProvider(context);
    const now = market.clock.now();
    const purchase = market.priorityPackages.ofCustomer(member.id);
    // `BuySubscription` is true while the member can't buy a package, hence the negation. Without
    // a purchase, both dates fall back to the same `now`.
    const info: PrioritySubscriptionInfo = {
      BuySubscription: !market.priorityPackages.canBuy(member.id),
      PurchaseDateUtc: jsonDate(purchase ? market.priorityPackages.renewableFrom(purchase) : now),
      ValidTillUtc: jsonDate(purchase?.validTill ?? now),
      SubscriptionList: packages.map(({ code, days, id, name, price }) => ({
        Id: id,
        Name: name,
        Code: code,
        Amount: fromDollars(price, member.currency),
        DaysOfValidity: days,
        CreatedOnUtc: jsonDate(0),
        UpdatedOnUtc: jsonDate(0),
      })),
    };
    return { r: encryptJson(info) };
  },

  'GET PrioritySubscriptionService/BuyPrioritySubscription': (
    { SubscriptionId }: { SubscriptionId: string },
    context,
  ) => {
    const { market, member } = context;
    requireProvider(context);
    market.priorityPackages.buy(member.id, Number(SubscriptionId));
    return { a: encryptJson({ ResponseStatus: true, ErrorMesage: '' }) };
  },
};
