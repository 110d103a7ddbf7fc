export interface InitialScreen {
  path: string;
  /** Opens above the current page instead of replacing it. */
  opensAbove?: true;
  state?: Record<string, unknown>;
}

/** What decides which screen opens first. */
export interface InitialScreenFacts {
  isAddressChosen: boolean;
  hasShopTypes: boolean;
  isShopTypeChosen: boolean;
  /** The number of stored addresses; undefined if no list of addresses is stored. */
  savedAddressCount: number | undefined;
  isLoggedIn: boolean;
  firstPagePath: string;
}

/**
 * Decides which screen opens after start-up, after a sign-in and after the customer has chosen a place or a shop type.
 */
export function initialScreen(facts: InitialScreenFacts): InitialScreen {
  const firstPage = { path: facts.firstPagePath };
  const shopTypePage = { path: '/select-top-category', state: { backButton: false } };

  if (facts.isAddressChosen && facts.hasShopTypes && facts.isShopTypeChosen) return firstPage;
  if (facts.savedAddressCount === undefined) {
    if (facts.isLoggedIn) return { path: '/location-detection' };
    return facts.isShopTypeChosen ? firstPage : shopTypePage;
  }
  if (facts.savedAddressCount > 0 && !facts.isAddressChosen) {
    return { path: '/sign-in', opensAbove: true };
  }
  return shopTypePage;
}
