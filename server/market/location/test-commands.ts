import type { TestCommands } from '../test-command.ts';

export const locationTestCommands: TestCommands = {
  /** Edits the first saved address on another device. */
  'customer edits address': ({ customers, addressBook }, { customerId, ...changes }) => {
    Object.assign(addressBook.ofCustomer(customers.byId(customerId)!)[0], changes);
  },
  'operator lists cities': ({ settings }, { isOn }) => {
    settings.areCitiesListed = isOn;
  },
};
