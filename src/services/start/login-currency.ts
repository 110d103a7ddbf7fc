import { Service, inject } from '@angular/core';
import { ApiResultStatus } from '../../common/enums.ts';
import { AppVariables } from '../../utility/app-variables.ts';
import { isRefusal } from '../../utility/asking/failures.ts';
import { CommonUtility } from '../../utility/common-utility.ts';
import { AccountApi } from '../server/account-api.ts';

/**
 * Changes the currency of the signed-in customer. The server sends amounts in this currency, often without a symbol. So
 * the application shows the new symbol only after the server has confirmed the new currency. If the request fails, the
 * old symbol stays, and the old currency is sent again, because the server may already use the new one.
 */
@Service()
export class LoginCurrency {
  private readonly accountApi = inject(AccountApi);
  private readonly common = inject(CommonUtility);
  private readonly values = inject(AppVariables);
  private lastRequest: Promise<unknown> = Promise.resolve();
  /** The number of calls of `change` that have not ended yet. */
  private runningChanges = 0;

  /**
   * Reacts to changes made in other tabs, because all tabs share the stored data. If somebody else signs in there, this
   * tab starts again with their login. If the same customer changes the currency there, this tab changes it, too.
   */
  followOtherTabs(): void {
    addEventListener('storage', () => {
      const { common, values } = this;
      const isSomebodyElse = common.stored('isLogin') && common.stored('customerId') !== values.customerId;
      if (values.isLogin && isSomebodyElse) return location.replace('/');
      const id = common.stored('selectedCurrencyId');
      const isSameLogin = !!values.loginToken && common.storedText('loginToken') === values.loginToken;
      if (!isSameLogin || !id || id === values.selectedCurrencyId) return;
      common.readLocalPreference();
      common.redirectToInitialScreen();
    });
  }

  /**
   * Changes the currency. If `isWanted` returns false after the server's answer, for example because the customer has
   * left the page, the old currency stays and this returns false.
   */
  async change(id: number, isWanted = () => true): Promise<boolean> {
    const { common } = this;
    this.runningChanges++;
    try {
      await this.tellServer(id);
      const isStillWanted = isWanted();
      if (isStillWanted) common.keep('selectedCurrencyId', id);
      else common.keep('namedCurrency', { id, isTaken: false }); // makes `resendShownCurrency` send the old one
      common.readLocalPreference();
      return isStillWanted;
    } finally {
      this.runningChanges--;
      void this.resendShownCurrency();
    }
  }

  /**
   * Makes the server use the currency that the application shows, after a change of the currency has failed or was no
   * longer wanted.
   */
  async resendShownCurrency(pauseMs = 2000): Promise<void> {
    if (this.runningChanges) return; // the change calls this method again at its end
    const { common } = this;
    const shownCurrencyId = common.stored('selectedCurrencyId');
    if (common.stored('namedCurrency')?.isTaken !== false || !common.stored('isLogin') || !shownCurrencyId) return;
    try {
      await this.tellServer(shownCurrencyId);
    } catch (failure) {
      if (isRefusal(failure)) common.forget('namedCurrency');
      else setTimeout(() => this.resendShownCurrency(pauseMs * 2), pauseMs);
    }
  }

  /** Sends the currency after all earlier requests have ended, so that the server keeps the newest one. */
  private tellServer(currencyId: number): Promise<void> {
    const request = this.lastRequest.then(() => this.send(currencyId));
    this.lastRequest = request.catch(() => undefined);
    return request;
  }

  private async send(currencyId: number): Promise<void> {
    const { accountApi, common } = this;
    common.keep('namedCurrency', { id: currencyId, isTaken: false });
    const { Status } = await common.ask(accountApi.updateCurencyApi(currencyId));
    if (Status !== ApiResultStatus.Success) throw undefined;
    common.keep('namedCurrency', { id: currencyId, isTaken: true });
  }
}
