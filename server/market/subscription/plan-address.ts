import { addressLine } from '../../../src/common/address-line.ts';
import type { SavedAddress } from '../location/address-book.ts';

/** Where a plan's meals go. Customers read the second line alone there, so it holds the flat and the floor as well. */
export const planAddress = (address: SavedAddress) => ({ Tag: address.Tag ?? '', Address2: addressLine(address) });
