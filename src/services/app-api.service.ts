import { Service } from '@angular/core';
import { environment } from '../environments/environment.ts';
import { onDevice } from '../platform/device.ts';
import type { LoginRequest, LoginResponseData, OtpModel, OtpRequest, SignInSettings } from '../records/account.ts';
import type { ApiReply, Encrypted } from '../records/envelope.ts';
import type { CustomerAddress } from '../records/location.ts';
import type { AppLoadInfo, Language, LocaleResource } from '../records/shell.ts';
import { AppConstant } from '../utility/app-constant.ts';
import { Action, ApiService, Controller } from './api-service.ts';

/** Start-up, account, addresses and notifications. */
@Service()
export class AppApiService extends ApiService {
  appLoadInfo() {
    return this.get<{ a: Encrypted<AppLoadInfo> }>(Controller.Common, Action.getAppLoadInformation);
  }

  fetchLocaleResources() {
    const { selectedLanguageId } = this.values;
    return this.get<ApiReply & { r: Encrypted<LocaleResource[]> }>(Controller.Common, Action.FetchLocaleResources, {
      l: selectedLanguageId,
    });
  }

  setLanguage(languageId: number) {
    return this.post<ApiReply & { r: Encrypted<Language>; h: string }>(Controller.Common, Action.SetLanguage, {
      r: this.json(languageId),
      cid: this.getCustomerId(),
    });
  }

  updateCurencyApi(currencyId: unknown) {
    return this.post(Controller.Common, Action.SetCurrency, {
      r: this.text(currencyId),
      l: this.json(this.values.selectedLanguageId),
    });
  }

  getLoginData() {
    return this.post<ApiReply & { r: Encrypted<SignInSettings> }>(Controller.customer, Action.GetLogin, {
      s: this.text('false'),
      a: this.text(this.values.RoleId),
    });
  }

  memberLogin(request: LoginRequest) {
    return this.post<ApiReply & { r: Encrypted<LoginResponseData> }>(Controller.customer, Action.PostLogin, {
      s: this.json(request),
      l: this.text(this.values.selectedLanguageId),
    });
  }

  getGenratedOTP(model: OtpModel) {
    const request: OtpRequest = {
      email: model.email,
      phoneNumber: model.mobileNumber,
      otpType: model.otpType,
      CustomerRoleId: this.values.RoleId,
      ReferralCode: model.ReferralCode,
      CountryCode: model.countryCode,
    };
    return this.post<ApiReply & { r: string }>(Controller.Common, Action.GenerateAndSendSendOTP, {
      s: this.json(request),
    });
  }

  logOutuser() {
    const { OneSignalPushPlayerId } = AppConstant.localstorageKeys;
    return this.post(Controller.customer, Action.LogOut, {
      a: onDevice() ? this.common.getLocalstorage(OneSignalPushPlayerId) : environment.webPushId,
      cid: this.getCustomerId(),
    });
  }

  getAddressApi() {
    return this.post<ApiReply & { r: Encrypted<{ Addresses: CustomerAddress[] }> }>(
      Controller.customers,
      Action.addresses,
      { cid: this.getCustomerId() },
    );
  }
}
