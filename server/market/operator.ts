import { OrderStatus } from '../../src/utility/enums.ts';
import type { Market } from './market.ts';

type Deed = (market: Market, given: Record<string, never>) => unknown;

/** What people other than the customer do, by who does what. */
const deeds: Record<string, Deed> = {
  'customer signs in': ({ customers }, { customerId }) => customers.openSession(customers.byId(customerId)!),
  /** Starts a new cart with these units of dishes. */
  'customer fills cart': ({ catalogue, foodCarts }, { customerId, dishes }) => {
    foodCarts.clear(customerId);
    const lines = Object.entries<number>(dishes).map(([id, units]) =>
      foodCarts.add(customerId, catalogue.dish(Number(id))!, units),
    );
    return lines.map(({ id }) => id);
  },
  'vendor moves order': ({ orders }, { orderId, reason, status }) =>
    orders.move(orders.byId(orderId)!, OrderStatus[status as keyof typeof OrderStatus], reason),
  'operator holds orders': ({ orders }) => orders.hold(),
  'operator configures': ({ settings }, { keys }) => Object.assign(settings.configuration, keys),
  'operator changes sign-in': ({ settings }, { keys }) => Object.assign(settings.customer, keys),
  'operator lists cities': ({ settings }, { isOn }) => {
    settings.areCitiesListed = isOn;
  },
  'operator ends login': ({ customers }, { token }) => customers.endSession(token),
  'operator deletes account': ({ customers }, { customerId }) => {
    customers.byId(customerId)!.status = 'deleted';
  },
};

export function operate(market: Market, { as, what, ...given }: Record<string, unknown>): unknown {
  const deed = deeds[`${as} ${what}`];
  if (!deed) throw new Error(`Nobody "${as}" knows how to do "${what}".`);
  return deed(market, given as Record<string, never>);
}
