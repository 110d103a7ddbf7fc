/*
 * Ends the login in two places: the stored keys, and the shared variables that the running app
 * reads. Both have to change together, or one of them would still describe a signed-in customer.
 */
import { Service, inject } from '@angular/core';
import * as AppConstant from '../utility/app-constant.ts';
import { AppVariables } from '../utility/app-variables.ts';
import { CommonUtility } from '../utility/common-utility.ts';

/** Signs a customer out whose login the server has withdrawn. The chosen place and lists stay for the next sign-in. */
@Service()
export class LocalstorageUtilityService {
  private readonly common = inject(CommonUtility);
  private readonly values = inject(AppVariables);

  getCustomerId(): string {
    return String(this.values.customerId);
  }

  clearLoginData(): void {
    const keys = AppConstant.localstorageKeys;
    for (const key of [
      keys.memFullName,
      keys.customerId,
      keys.memId,
      keys.memPictureId,
      keys.loginToken,
      keys.isLogin,
    ]) {
      this.common.removeLocalstorageItem(key);
    }
    // The loop has just removed this key. It is written again, so that storage holds an explicit
    // 'false'.
    this.common.setLocalstorage(keys.isLogin, 'false');
    const { values } = this;
    values.isLogin = values.isLoggedIn = values.isEwalletPasswordVerified = false;
    values.loginToken = '';
    // From here on, getCustomerId returns the text '0'.
    values.customerId = values.count = values.serviceCartCount = values.wishlistCount = values.notifyCount = 0;
  }
}
