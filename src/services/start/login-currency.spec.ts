/*
 * Checks that `LoginCurrency` doesn't send the old currency while a change waits for its answer.
 * The test holds back the answer of a fake `AccountApi` and records the ids sent.
 */
import { TestBed } from '@angular/core/testing';
import { from } from 'rxjs';
import { ApiResultStatus } from '../../common/enums.ts';
import { CommonUtility } from '../../utility/common-utility.ts';
import { AccountApi } from '../server/account-api.ts';
import { LoginCurrency } from './login-currency.ts';

it('sends the shown currency again only when no change of the currency is under way', async () => {
  const sentIds: number[] = [];
  const answer = Promise.withResolvers<{ Status: number }>();
  const updateCurencyApi = (id: number) => {
    sentIds.push(id);
    return from(answer.promise);
  };
  TestBed.configureTestingModule({ providers: [{ provide: AccountApi, useValue: { updateCurencyApi } }] });
  const common = TestBed.inject(CommonUtility);
  common.keep('isLogin', true);
  common.keep('selectedCurrencyId', 1);
  const currency = TestBed.inject(LoginCurrency);

  const change = currency.change(2);
  // `tellServer` sends in a later microtask, so this wait lets currency 2 go out first.
  await Promise.resolve();
  const resending = currency.resendShownCurrency(); // the start does this, also while somebody signs in
  answer.resolve({ Status: ApiResultStatus.Success });
  await Promise.all([change, resending]);
  // A resend during the change would have added 1 to the sent ids.
  expect([sentIds, common.stored('selectedCurrencyId')]).toEqual([[2], 2]);
});
