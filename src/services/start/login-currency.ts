import { Service, inject } from '@angular/core';
import { ApiResultStatus } from '../../common/enums.ts';
import { AppVariables } from '../../utility/app-variables.ts';
import { isRefusal } from '../../utility/asking/failures.ts';
import { CommonUtility } from '../../utility/common-utility.ts';
import { AccountApi } from '../server/account-api.ts';

/**
 * Amounts come in the currency that this login has named last, many of them without its sign. So the sign changes only
 * with the server's answer; and after any other end the one that shows is named until the server has answered.
 */
@Service()
export class LoginCurrency {
  private readonly accountApi = inject(AccountApi);
  private readonly common = inject(CommonUtility);
  private readonly values = inject(AppVariables);
  private last: Promise<unknown> = Promise.resolve();

  /**
   * What is stored belongs to all tabs. When somebody else signs in in another one, this one goes along; with the same
   * login, the currency chosen there holds here, too, and pages begin anew, as they do there.
   */
  followTabs(): void {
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

  /** False when nobody wants it any more by the time the server has taken it: then all stays as it was. */
  async change(id: number, isWanted = () => true): Promise<boolean> {
    const { common } = this;
    try {
      await this.tellServer(id);
      const isTaken = isWanted();
      if (isTaken) common.keep('selectedCurrencyId', id);
      else common.keep('namedCurrency', { id, isTaken });
      common.readLocalPreference();
      return isTaken;
    } finally {
      void this.resend();
    }
  }

  /** Where nobody knows what the server counts in, it is told what shows. */
  async resend(pause = 2000): Promise<void> {
    const { common } = this;
    const shown = common.stored('selectedCurrencyId');
    if (common.stored('namedCurrency')?.isTaken !== false || !common.stored('isLogin') || !shown) return;
    try {
      await this.tellServer(shown);
    } catch (failure) {
      if (isRefusal(failure)) common.forget('namedCurrency');
      else setTimeout(() => this.resend(pause * 2), pause);
    }
  }

  /** One after the other, so that the newest is the one that holds. */
  private tellServer(id: number): Promise<void> {
    const named = this.last.then(() => this.send(id));
    this.last = named.catch(() => undefined);
    return named;
  }

  private async send(id: number): Promise<void> {
    const { accountApi, common } = this;
    common.keep('namedCurrency', { id, isTaken: false });
    const { Status } = await common.ask(accountApi.updateCurencyApi(id));
    if (Status !== ApiResultStatus.Success) throw undefined;
    common.keep('namedCurrency', { id, isTaken: true });
  }
}
