import type { ProductOverview } from '../../../records/storefront.ts';

/** Why a product does not go into the cart yet. */
export type Obstacle = 'not for sale' | 'closed' | 'guest' | 'no address';

/** The first thing in the way of a product. The customer counts for the first unit only. */
export function obstacleTo(
  { DisableBuyButton, IsOpen, IsOrderEnabled }: ProductOverview,
  customer?: { isSignedIn: boolean; hasAddress: boolean },
): Obstacle | undefined {
  if (DisableBuyButton || !IsOrderEnabled) return 'not for sale';
  if (!IsOpen) return 'closed';
  if (customer?.isSignedIn === false) return 'guest';
  if (customer?.hasAddress === false) return 'no address';
  return undefined;
}
