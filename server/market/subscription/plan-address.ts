import { addressLine } from '../../../src/common/address-line.ts';
import type { SavedAddress } from '../location/address-book.ts';

/** The delivery address of a meal plan. The pages show only the line `Address2`, so it contains the whole address. */
export const planAddress = (address: SavedAddress) => ({ Tag: address.Tag ?? '', Address2: addressLine(address) });
