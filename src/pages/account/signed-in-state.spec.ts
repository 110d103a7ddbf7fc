/*
 * Checks what is left on the device after a login has ended in one of three ways, first for the
 * same customer and then for another. Each case signs in customer 7, stores places and a page
 * text, ends the login, looks through localStorage and signs in again.
 */
import { TestBed } from '@angular/core/testing';
import { NavController } from '@ionic/angular/nav-controller';
import { firstValueFrom } from 'rxjs';
import type { LoginResponseData } from '../../records/account.ts';
import type { UserLocation } from '../../records/location.ts';
import { DeliveryPlace } from '../../services/place/delivery-place.service.ts';
import { BaseApiProvider } from '../../services/server/base-api-provider.ts';
import { CommonUtility } from '../../utility/common-utility.ts';
import { encrypt } from '../../utility/store/cipher.ts';
import { SignedInState } from './signed-in-state.ts';

/**
 * An error from handleError is swallowed here, because the test is about what the refusal leaves
 * behind.
 */
const refuse = (status: number) =>
  firstValueFrom(TestBed.inject(BaseApiProvider).handleError({ status, error: null })).catch(() => undefined);

// The last column tells whether the address and the recent places are there when the same customer
// returns: only a 401 keeps them.
it.each<[string, () => unknown, same: boolean[]]>([
  ['was withdrawn', () => refuse(401), [true, true]],
  ['ended with the account', () => refuse(410), [false, false]],
  ['was ended by the customer', () => TestBed.inject(CommonUtility).clearLoginData(), [false, false]],
])('after a login that %s the next customer finds nothing of the last one', async (_how, end, whatStays) => {
  // The stub takes the place of real navigation. It has to be configured before the first inject,
  // which creates the test module.
  TestBed.configureTestingModule({ providers: [{ provide: NavController, useValue: { navigateRoot: vi.fn() } }] });
  const place = TestBed.inject(DeliveryPlace);
  const signIn = (CustomerId: number) =>
    TestBed.inject(SignedInState).storeLogin(
      { CustomerId, Token: `${CustomerId}`, Email: 'ada@example.com' } as LoginResponseData,
      undefined,
    );
  const findPlaces = () => [!!place.address(), place.recentPlaces().length > 0];

  signIn(7);
  place.keepAddress({ Id: 0, Latitude: 1, Longitude: 2 } as UserLocation);
  place.addRecentPlace({ Id: 0 } as UserLocation);
  TestBed.inject(CommonUtility).keepUnencrypted('lastHomePage', 'Dear Ada');
  await end();
  const left = Object.values(localStorage as Record<string, string>);
  // The email address is looked for in its encrypted form, since a search for the plain text would
  // miss an encrypted entry.
  expect(left).not.toContain(encrypt('ada@example.com'));
  expect(left).not.toContain('Dear Ada');
  signIn(7);
  expect(findPlaces()).toEqual(whatStays);
  // Another customer finds neither, even after the 401 that kept both for customer 7.
  signIn(8);
  expect(findPlaces()).toEqual([false, false]);
});
