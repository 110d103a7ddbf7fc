/*
 * Checks which path opens first for several combinations of facts. Each row lists only what
 * differs from a guest who has chosen nothing, so a new fact needs a default in that base.
 */
import { initialScreen, type InitialScreenFacts } from './initial-screen.ts';

/**
 * An undefined count means that no list is stored, which differs from 0: with undefined a login
 * leads to '/location-detection', with 0 it makes no difference.
 */
const guest: InitialScreenFacts = {
  isAddressChosen: false,
  hasShopTypes: false,
  isShopTypeChosen: false,
  savedAddressCount: undefined,
  isLoggedIn: false,
  firstPagePath: '/home',
};

describe('initialScreen', () => {
  it.each<[string, Partial<InitialScreenFacts>, string]>([
    [
      'everything chosen',
      { isAddressChosen: true, hasShopTypes: true, isShopTypeChosen: true, isLoggedIn: true },
      '/home',
    ],
    [
      'a customer without addresses',
      { isLoggedIn: true, hasShopTypes: true, isShopTypeChosen: true },
      '/location-detection',
    ],
    ['a guest without a shop type', { hasShopTypes: true }, '/select-top-category'],
    ['a guest with a shop type', { isShopTypeChosen: true }, '/home'],
    ['saved addresses and none chosen', { savedAddressCount: 2, isLoggedIn: true }, '/sign-in'],
    ['an empty address list', { savedAddressCount: 0, hasShopTypes: true }, '/select-top-category'],
    ['an address but no shop types', { savedAddressCount: 2, isAddressChosen: true }, '/select-top-category'],
  ])('%s', (_name, facts, path) => {
    // The row's facts are spread last and so win over the guest's. Only the path is compared, not
    // `state` or `opensAbove`.
    expect(initialScreen({ ...guest, ...facts }).path).toBe(path);
  });
});
