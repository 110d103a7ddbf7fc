/*
 * Maps the text of each deed to a function that applies it straight to the market's customers or
 * to its customer settings.
 */
import type { Deeds } from '../deed.ts';

export const accountDeeds: Deeds = {
  'customer signs in': ({ customers }, { customerId }) => customers.openSession(customers.byId(customerId)!),
  'operator changes sign-in': ({ settings }, { keys }) => Object.assign(settings.customer, keys),
  'operator ends login': ({ customers }, { token }) => customers.endSession(token),
  'operator deletes account': ({ customers }, { customerId }) => {
    customers.byId(customerId)!.status = 'deleted';
  },
};
