import { Service, inject } from '@angular/core';
import type { DiallingCountry, LoginResponseData } from '../../records/account.ts';
import { EventsService } from '../../services/events.service.ts';
import { ShellApi } from '../../services/shell-api.ts';
import { AppVariables } from '../../utility/app-variables.ts';
import { CommonUtility } from '../../utility/common-utility.ts';

/** Turns an accepted sign-in into the state that the whole application reads. */
@Service()
export class SignedInState {
  private readonly shellApi = inject(ShellApi);
  private readonly common = inject(CommonUtility);
  private readonly events = inject(EventsService);
  private readonly values = inject(AppVariables);

  begin(reply: LoginResponseData, country: DiallingCountry | undefined): void {
    this.common.keep('CountryCode', country);
    this.take(reply);
    this.shellApi.updateCurencyApi(this.values.selectedCurrencyId).subscribe({ error: () => undefined });
  }

  /** After signing up the server's choice of language and currency holds. `name` is what the customer signs in with. */
  beginAsNew(reply: LoginResponseData, name: string): void {
    const { SelectedCurrencyId, SelectedLanguageId } = reply;
    this.common.keep('selectedCurrencyId', SelectedCurrencyId);
    this.take({ ...reply, MemNo: reply.MemNo || name });
    this.values.selectedCurrencyId = SelectedCurrencyId;
    this.values.selectedLanguageId = SelectedLanguageId;
  }

  private take(reply: LoginResponseData): void {
    const { common, values } = this;
    const last = common.stored('lastCustomerId');
    if (last !== undefined && last !== reply.CustomerId) common.forgetCustomer();
    common.keep('lastCustomerId', reply.CustomerId);

    const picture = reply.ProfilePictureUrl || null;
    common.keep('memFullName', reply.FullName);
    common.keep('customerEmail', reply.Email);
    common.keep('customerId', reply.CustomerId);
    common.keep('memId', reply.MemId);
    common.keep('memPictureId', reply.PictureId);
    common.keep('loginToken', reply.Token);
    common.keep('memNotificationStatus', reply.NotificationStatus);
    common.keep('isLogin', true);
    common.keep('userName', reply.MemNo);
    common.keep('memProfuilePictureUrl', picture);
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
    values.profilePictureUrl = picture;
    values.Memno = values.username = reply.MemNo;
    values.mobileNumber = reply.MobileNumber;
    values.userReferralCode = reply.ReferralCode;
  }
}
