import { Injector, Service, inject } from '@angular/core';
import type { DiallingCountry, LoginResponseData } from '../../records/account.ts';
import { EventsService } from '../../services/events.service.ts';
import { AppVariables } from '../../utility/app-variables.ts';
import { CommonUtility } from '../../utility/common-utility.ts';

@Service()
export class SignedInState {
  private readonly common = inject(CommonUtility);
  private readonly events = inject(EventsService);
  private readonly injector = inject(Injector);
  private readonly values = inject(AppVariables);

  /** Stores the login and the country chosen at sign-in. The server then gets the currency chosen on this device. */
  storeLogin(reply: LoginResponseData, country: DiallingCountry | undefined): Promise<void> {
    this.common.keep('CountryCode', country);
    return this.storeReply(reply);
  }

  /** Stores the login of a new customer. `userName` is used if the reply has no user name (`MemNo`). */
  storeNewLogin(reply: LoginResponseData, userName: string): Promise<void> {
    return this.storeReply({ ...reply, MemNo: reply.MemNo || userName });
  }

  private storeReply(reply: LoginResponseData): Promise<void> {
    const { common, values } = this;
    const lastCustomerId = common.stored('lastCustomerId');
    if (lastCustomerId !== undefined && lastCustomerId !== reply.CustomerId) common.forgetCustomer();
    common.keep('lastCustomerId', reply.CustomerId);

    const pictureUrl = reply.ProfilePictureUrl || null;
    common.keep('memFullName', reply.FullName);
    common.keep('customerEmail', reply.Email);
    common.keep('customerId', reply.CustomerId);
    common.keep('memId', reply.MemId);
    common.keep('memPictureId', reply.PictureId);
    common.keep('loginToken', reply.Token);
    common.keep('memNotificationStatus', reply.NotificationStatus);
    common.keep('isLogin', true);
    common.keep('selectedCurrencyId', reply.SelectedCurrencyId);
    common.keep('userName', reply.MemNo);
    common.keep('memProfuilePictureUrl', pictureUrl);
    common.keep('mobileNumber', reply.MobileNumber);
    common.keep('userReferralCode', reply.ReferralCode);
    this.events.publishGetAppValuesObservable(true);

    values.isLogin = values.isLoggedIn = true;
    values.fullName = reply.FullName;
    values.memId = reply.MemId;
    values.customerId = reply.CustomerId;
    values.memPictureId = reply.PictureId;
    values.loginToken = reply.Token;
    values.memNotificationStatus = reply.NotificationStatus;
    values.profilePictureUrl = pictureUrl;
    values.Memno = values.username = reply.MemNo;
    values.mobileNumber = reply.MobileNumber;
    values.userReferralCode = reply.ReferralCode;
    return this.sendChosenCurrency();
  }

  /** Sends the currency that was chosen on this device. If there is none, the account's own currency is used. */
  private async sendChosenCurrency(): Promise<void> {
    const currency = this.common.stored('namedCurrency');
    if (!currency) return;
    await import('../../services/start/login-currency.ts')
      .then(({ LoginCurrency }) => this.injector.get(LoginCurrency).change(currency.id))
      .catch(() => undefined);
  }
}
