import { Service, inject } from '@angular/core';
import type { DiallingCountry, LoginResponseData } from '../../records/account.ts';
import { AppApiService } from '../../services/app-api.service.ts';
import { EventsService } from '../../services/events.service.ts';
import * as AppConstant from '../../utility/app-constant.ts';
import { AppVariables } from '../../utility/app-variables.ts';
import { CommonUtility } from '../../utility/common-utility.ts';

const keys = AppConstant.localstorageKeys;

/** Turns an accepted sign-in into the state that the whole application reads. */
@Service()
export class SignedInState {
  private readonly appApiService = inject(AppApiService);
  private readonly common = inject(CommonUtility);
  private readonly events = inject(EventsService);
  private readonly values = inject(AppVariables);

  begin(reply: LoginResponseData, country: DiallingCountry | undefined): void {
    const { common, values } = this;
    this.forgetOtherCustomer(reply.MemNo);
    const picture = reply.ProfilePictureUrl || null;
    const stored = [
      [keys.memFullName, reply.FullName],
      [keys.customerEmail, reply.Email],
      [keys.customerId, reply.CustomerId],
      [keys.memId, reply.MemId],
      [keys.memPictureId, reply.PictureId],
      [keys.loginToken, reply.Token],
      [keys.memNotificationStatus, reply.NotificationStatus],
      [keys.isLogin, 'true'],
      [keys.userName, reply.MemNo],
      [keys.memProfuilePictureUrl, picture],
      [keys.mobileNumber, reply.MobileNumber],
      [keys.CountryCode, JSON.stringify(country)],
      [keys.userReferralCode, reply.ReferralCode],
    ] as const;
    stored.forEach(([key, value]) => common.setLocalstorage(key, value));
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
    this.appApiService.updateCurencyApi(values.selectedCurrencyId).subscribe({ error: () => undefined });
  }

  /** After a withdrawn login the chosen place and the lists are still there: they are the same customer's only. */
  private forgetOtherCustomer(memberNumber: string): void {
    const { common } = this;
    const last = common.getLocalstorage(keys.userName);
    if (!last || last === memberNumber) return;
    common.removeLocalstorageItem(keys.addressList);
    common.removeLocalstorageItem(keys.usersWishList);
    const address = common.stored<{ Id: number }>(keys.currentSelectedAddress);
    if (address && address.Id > 0) common.removeLocalstorageItem(keys.currentSelectedAddress);
  }
}
