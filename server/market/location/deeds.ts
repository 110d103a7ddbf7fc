import type { Deeds } from '../deed.ts';

export const locationDeeds: Deeds = {
  /** Edits the first saved address on another device. */
  'customer moves': ({ customers, places }, { customerId, ...changes }) => {
    Object.assign(places.of(customers.byId(customerId)!)[0], changes);
  },
  'operator lists cities': ({ settings }, { isOn }) => {
    settings.areCitiesListed = isOn;
  },
};
