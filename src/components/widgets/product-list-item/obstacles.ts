import type { ProductOverview } from '../../../records/storefront.ts';

export type Obstacle = 'not for sale' | 'closed' | 'guest' | 'no address';

/**
 * Finds the first reason why a product can't be put into the cart. For the first unit of a product, pass `customer`, so
 * that login and address are checked, too.
 */
export function findObstacle(
  { DisableBuyButton, IsOpen, IsOrderEnabled }: ProductOverview,
  customer?: { isSignedIn: boolean; hasAddress: boolean },
): Obstacle | undefined {
  if (DisableBuyButton || !IsOrderEnabled) return 'not for sale';
  if (!IsOpen) return 'closed';
  if (customer?.isSignedIn === false) return 'guest';
  if (customer?.hasAddress === false) return 'no address';
  return undefined;
}
