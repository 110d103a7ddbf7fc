/*
 * Checks the two rules that pick the next step, after signing in and after the choice of an
 * address.
 */
import { afterAddressChoice, afterSignIn } from './sign-in-rules.ts';

it.each([
  ['with a delivery address', true, 2, 'first page'],
  ['with saved addresses, none of them chosen', false, 2, 'choose address'],
  ['without any address', false, 0, 'find place'],
])('after signing in %s', (_case, hasChosenAddress, saved, next) => {
  expect(afterSignIn(hasChosenAddress, saved)).toBe(next);
});

// The last two columns are the results for a chosen address and for none. They differ only while
// the number of shop types is unknown.
it.each([
  ['several shop types', 3, 'choose shop type', 'choose shop type'],
  ['one shop type', 1, 'only shop type', 'only shop type'],
  ['no shop type', 0, 'stay', 'stay'],
  ['an unknown number of shop types', undefined, 'initial screen', 'stay'],
])('after the choice of an address, with %s', (_case, shopTypes, chosen, closed) => {
  expect([afterAddressChoice(true, shopTypes), afterAddressChoice(false, shopTypes)]).toEqual([chosen, closed]);
});
