import type { ProductOverview } from '../../../records/storefront.ts';
import { findObstacle, type Obstacle } from './obstacles.ts';

const customer = { isSignedIn: true, hasAddress: true };
const guest = { isSignedIn: false, hasAddress: false };

describe('the first reason why a dish can’t be added', () => {
  it.each<[string, Partial<ProductOverview>, typeof customer | undefined, Obstacle | undefined]>([
    ['a dish for a customer with an address', {}, customer, undefined],
    ['a greyed dish of a closed vendor', { DisableBuyButton: true, IsOpen: false }, guest, 'not for sale'],
    ['a meal plan’s dish of a closed vendor', { IsOrderEnabled: false, IsOpen: false }, guest, 'not for sale'],
    ['a closed vendor, told to a guest', { IsOpen: false }, guest, 'closed'],
    ['a guest without an address', {}, guest, 'guest'],
    ['a customer without an address', {}, { ...customer, hasAddress: false }, 'no address'],
    ['a second unit, for which no customer is given', {}, undefined, undefined],
  ])('%s', (_name, product, customerOrGuest, expected) => {
    const dish = { DisableBuyButton: false, IsOpen: true, IsOrderEnabled: true, ...product } as ProductOverview;
    expect(findObstacle(dish, customerOrGuest)).toBe(expected);
  });
});
