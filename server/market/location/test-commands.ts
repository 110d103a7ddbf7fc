import type { TestCommands } from '../test-command.ts';

export const locationTestCommands: TestCommands = {
  /** Changes the customer's first address, as if the customer did it on another device. */
  'customer edits address': ({ customers, addressBook }, { customerId, ...changes }) => {
    Object.assign(addressBook.ofCustomer(customers.byId(customerId)!)[0], changes);
  },
  'customer deletes address': ({ addressBook, customers }, { addressId, customerId }) =>
    addressBook.remove(customers.byId(customerId)!, addressId),
  'operator lists cities': ({ settings }, { isOn }) => {
    settings.areCitiesListed = isOn;
  },
};
