import type { ProductOverview } from '../../../records/storefront.ts';
import { obstacleTo, type Obstacle } from './obstacles.ts';

const customer = { isSignedIn: true, hasAddress: true };
const guest = { isSignedIn: false, hasAddress: false };

describe('what a customer hears first', () => {
  it.each<[string, Partial<ProductOverview>, typeof customer | undefined, Obstacle | undefined]>([
    ['a dish for a customer with an address', {}, customer, undefined],
    ['a greyed dish of a closed vendor', { DisableBuyButton: true, IsOpen: false }, guest, 'not for sale'],
    ['a meal plan’s dish of a closed vendor', { IsOrderEnabled: false, IsOpen: false }, guest, 'not for sale'],
    ['a closed vendor, told to a guest', { IsOpen: false }, guest, 'closed'],
    ['a guest without an address', {}, guest, 'guest'],
    ['a customer without an address', {}, { ...customer, hasAddress: false }, 'no address'],
    ['one more of what is in the cart', {}, undefined, undefined],
  ])('%s', (_name, product, whom, expected) => {
    const dish = { DisableBuyButton: false, IsOpen: true, IsOrderEnabled: true, ...product } as ProductOverview;
    expect(obstacleTo(dish, whom)).toBe(expected);
  });
});
