import { TestBed } from '@angular/core/testing';
import { NavController } from '@ionic/angular/nav-controller';
import { firstValueFrom } from 'rxjs';
import type { LoginResponseData } from '../../records/account.ts';
import type { UserLocation } from '../../records/location.ts';
import { BaseApiProvider } from '../../services/base-api-provider.ts';
import { DeliveryPlace } from '../../services/delivery-place.service.ts';
import { CommonUtility } from '../../utility/common-utility.ts';
import { SignedInState } from './signed-in-state.ts';

const refuse = (status: number) =>
  firstValueFrom(TestBed.inject(BaseApiProvider).handleError({ status, error: null })).catch(() => undefined);

it.each<[string, () => unknown, same: boolean[]]>([
  ['was withdrawn', () => refuse(401), [true, true]],
  ['ended with the account', () => refuse(410), [false, false]],
  ['was ended by the customer', () => TestBed.inject(CommonUtility).clearLoginData(), [false, true]],
])('after a login that %s the next customer finds nothing of the last one', async (_how, end, whatStays) => {
  TestBed.configureTestingModule({ providers: [{ provide: NavController, useValue: { navigateRoot: vi.fn() } }] });
  const place = TestBed.inject(DeliveryPlace);
  const signIn = (CustomerId: number) =>
    TestBed.inject(SignedInState).begin({ CustomerId, Token: `${CustomerId}` } as LoginResponseData, undefined);
  const found = () => [!!place.address(), place.recent().length > 0];

  signIn(7);
  place.keepAddress({ Id: 0, Latitude: 1, Longitude: 2 } as UserLocation);
  place.remember({ Id: 0 } as UserLocation);
  await end();
  signIn(7);
  expect(found()).toEqual(whatStays);
  signIn(8);
  expect(found()).toEqual([false, false]);
});
