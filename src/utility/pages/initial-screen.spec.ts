import { initialScreen, type InitialScreenFacts } from './initial-screen.ts';

const guest: InitialScreenFacts = {
  hasAddress: false,
  hasShopTypes: false,
  hasShopType: false,
  savedAddresses: undefined,
  isLoggedIn: false,
  firstPage: '/home',
};

describe('initialScreen', () => {
  it.each<[string, Partial<InitialScreenFacts>, string]>([
    ['everything chosen', { hasAddress: true, hasShopTypes: true, hasShopType: true, isLoggedIn: true }, '/home'],
    [
      'a customer without addresses',
      { isLoggedIn: true, hasShopTypes: true, hasShopType: true },
      '/location-detection',
    ],
    ['a guest without a shop type', { hasShopTypes: true }, '/select-top-category'],
    ['a guest with a shop type', { hasShopType: true }, '/home'],
    ['saved addresses and none chosen', { savedAddresses: 2, isLoggedIn: true }, '/sign-in'],
    ['an empty address list', { savedAddresses: 0, hasShopTypes: true }, '/select-top-category'],
    ['an address but no shop types', { savedAddresses: 2, hasAddress: true }, '/select-top-category'],
  ])('%s', (_name, facts, path) => {
    expect(initialScreen({ ...guest, ...facts }).path).toBe(path);
  });
});
