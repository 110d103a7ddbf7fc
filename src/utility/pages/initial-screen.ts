export interface InitialScreen {
  path: string;
  /** Goes on top of the stack instead of replacing it. */
  pushed?: true;
  state?: Record<string, unknown>;
}

export interface InitialScreenFacts {
  hasAddress: boolean;
  hasShopTypes: boolean;
  hasShopType: boolean;
  /** How many addresses are stored; undefined when no list is. */
  savedAddresses: number | undefined;
  isLoggedIn: boolean;
  firstPage: string;
}

/** Which screen opens after start-up, after a sign-in and after a choice of place or shop type. */
export function initialScreen(facts: InitialScreenFacts): InitialScreen {
  const firstPage = { path: facts.firstPage };
  const shopTypes = { path: '/select-top-category', state: { backButton: false } };

  if (facts.hasAddress && facts.hasShopTypes && facts.hasShopType) return firstPage;
  if (facts.savedAddresses === undefined) {
    if (facts.isLoggedIn) return { path: '/location-detection' };
    return facts.hasShopType ? firstPage : shopTypes;
  }
  if (facts.savedAddresses > 0 && !facts.hasAddress) {
    return { path: '/sign-in', pushed: true };
  }
  return shopTypes;
}
