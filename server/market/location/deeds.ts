import type { Deeds } from '../deed.ts';

export const locationDeeds: Deeds = {
  /** Edits the first saved address on another device. */
  'customer moves': ({ customers, addressBook }, { customerId, ...changes }) => {
    Object.assign(addressBook.ofCustomer(customers.byId(customerId)!)[0], changes);
  },
  'operator lists cities': ({ settings }, { isOn }) => {
    settings.areCitiesListed = isOn;
  },
};
