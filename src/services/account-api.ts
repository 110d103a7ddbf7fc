/*
 * Turns arguments and session values into one server request per method and returns the typed
 * Observable from `get` or `post`; replies and failures are left to the caller. Values are
 * enciphered with `text` (a single value) or `json` (mostly records), while others, such as `cid`,
 * travel as they are. The short keys `s`, `a`, `c`, `l` and `r` change meaning from action to
 * action, so a key and its enciphering belong to the action beside them. Some methods form pairs:
 * `forgotPass` yields the id that `resetPassword` needs, and the form getters reply the type that
 * the matching save takes.
 */
import { environment } from '../environments/environment.ts';
import { onDevice } from '../platform/device.ts';
import type {
  CustomerInfo,
  LoginRequest,
  LoginResponseData,
  NewPassword,
  OtpModel,
  OtpRequest,
  PasswordChange,
  PasswordRecovery,
  RegistrationData,
  SignInSettings,
  SocialLoginRequest,
} from '../records/account.ts';
import type { BrowserFileUpload, ReplyWith, SelectListItem, TextReply } from '../records/envelope.ts';
import type { CustomerAddress, ZipPostalCode } from '../records/location.ts';
import type { AppLoadInfo, CustomerNotification, Language, LocaleResource } from '../records/shell.ts';
import type { AppLinkData } from '../records/storefront.ts';
import { AppConstant } from '../utility/app-constant.ts';
import { Action, Controller } from './api-service.ts';
import { CartApi } from './cart-api.ts';

/** Start-up, account, addresses and notifications. */
export abstract class AccountApi extends CartApi {
  // ---- start-up, language and currency

  appLoadInfo() {
    // The second type argument names the key of the reply that holds the data, here `a` instead of
    // the default one.
    return this.get<ReplyWith<AppLoadInfo, 'a'>>(Controller.Common, Action.getAppLoadInformation);
  }

  fetchLocaleResources() {
    // The language id goes into the query as it is, whereas `memberLogin` sends its `l`
    // enciphered.
    return this.get<ReplyWith<LocaleResource[]>>(Controller.Common, Action.FetchLocaleResources, {
      l: this.languageId,
    });
  }

  setLanguage(languageId: number) {
    // The new id comes from the caller, not from `this.languageId`. `json` turns the number 2 into
    // the text "2" before enciphering it.
    return this.post<ReplyWith<Language> & TextReply<'h'>>(Controller.Common, Action.SetLanguage, {
      r: this.json(languageId),
      cid: this.getCustomerId(),
    });
  }

  updateCurencyApi(currencyId: unknown) {
    return this.post(Controller.Common, Action.SetCurrency, {
      r: this.text(currencyId),
      l: this.json(this.languageId),
    });
  }

  getGetAppLinkData() {
    return this.get<ReplyWith<AppLinkData[]>>(Controller.Common, Action.GetAppLinkData);
  }

  getCustomerInfo() {
    return this.get<ReplyWith<{ Username: string; FullName: string }>>(Controller.customer, Action.GetCustomerMenuInfo);
  }

  // ---- notifications

  getNotificationCount() {
    return this.get<ReplyWith<{ notificationCount: number }>>(Controller.Notifications, Action.NotificationCount);
  }

  getNotifications({ PageNumber, PageSize }: { PageNumber: number; PageSize: number }) {
    const action = Action.GetAllNotificationByCustomerId;
    // `PageNumber` is passed on unchanged as `pageIndex`, so the caller must count pages as the
    // server does.
    return this.get<ReplyWith<CustomerNotification[]>>(Controller.Notifications, action, {
      CustomerId: this.getCustomerId(),
      pageIndex: PageNumber,
      pageSize: PageSize,
    });
  }

  DeleteNotification(notificationId: number) {
    // The deletion is a GET with both ids in the query, and the reply's text is under
    // `SuccessMessage` instead of the default key.
    return this.get<TextReply<'SuccessMessage'>>(Controller.Notifications, Action.DeleteNotification, {
      notificationId,
      languageId: this.languageId,
    });
  }

  // ---- sign-in, sign-up and passwords

  getLoginData() {
    // `s` is a constant false; only the role in `a` varies.
    return this.post<ReplyWith<SignInSettings>>(Controller.customer, Action.GetLogin, {
      s: this.text(false),
      a: this.text(this.values.RoleId),
    });
  }

  memberLogin(request: LoginRequest) {
    return this.post<ReplyWith<LoginResponseData>>(Controller.customer, Action.PostLogin, {
      s: this.json(request),
      l: this.text(this.languageId),
    });
  }

  checkSocialLoginExist(request: SocialLoginRequest) {
    // The reply has the same type as that of `memberLogin`, so a caller can handle both ways of
    // signing in alike.
    return this.post<ReplyWith<LoginResponseData>>(Controller.customer, Action.CheckIsUserExist, {
      s: this.json(request),
    });
  }

  getRegistrationData(referralKey: string) {
    // The reply is the same kind of record that `postRegistration` sends, so a form can be filled
    // in and returned.
    return this.post<ReplyWith<RegistrationData>>(Controller.customer, Action.GetRegister, {
      a: this.text(this.values.RoleId),
      c: this.text(referralKey),
    });
  }

  postRegistration(registration: RegistrationData) {
    return this.post<TextReply>(Controller.customer, Action.PostRegister, {
      s: this.json(registration),
      l: this.text(this.languageId),
    });
  }

  /** A reply with an `r` means that a code is on its way to the customer. */
  getGenratedOTP(model: OtpModel) {
    // The fields are copied one by one because the names differ: `mobileNumber` becomes
    // `phoneNumber`, and `countryCode` becomes `CountryCode`. A field added to `OtpModel` isn't
    // sent until it is also copied here.
    const request: OtpRequest = {
      email: model.email,
      phoneNumber: model.mobileNumber,
      otpType: model.otpType,
      CustomerRoleId: this.values.RoleId,
      ReferralCode: model.ReferralCode,
      CountryCode: model.countryCode,
    };
    return this.post<TextReply>(Controller.Common, Action.GenerateAndSendSendOTP, { s: this.json(request) });
  }

  /** `l` holds the id to reset the password with, when a new one may be chosen at once. */
  forgotPass(recovery: PasswordRecovery) {
    return this.post<TextReply & ReplyWith<number | string, 'l'>>(Controller.customers, Action.PasswordRecoverySend, {
      s: this.json(recovery),
    });
  }

  resetPassword(password: NewPassword, resetId: number | string) {
    // `resetId` is the `l` from the reply to `forgotPass`. It takes the place of the customer's id
    // in `cid` and isn't enciphered.
    return this.post<TextReply>(Controller.customers, Action.ResetPassword, { s: this.json(password), cid: resetId });
  }

  /** `l` is the login's new token. */
  changePassword(change: PasswordChange) {
    return this.post<TextReply<'r' | 'l'>>(Controller.customers, Action.PostChangePassword, {
      s: this.json(change),
      cid: this.values.customerId,
    });
  }

  logOutuser() {
    const { OneSignalPushPlayerId } = AppConstant.localstorageKeys;
    // The push id comes from local storage on a device and from `environment` in a browser. It is
    // read at the call, as is the customer's id, so call this before clearing the session's
    // values.
    return this.post(Controller.customer, Action.LogOut, {
      a: onDevice() ? this.common.getLocalstorage(OneSignalPushPlayerId) : environment.webPushId,
      cid: this.getCustomerId(),
    });
  }

  // ---- profile

  getMyProfile(query: { Id: number; CustomerRoleId: number }) {
    return this.get<ReplyWith<CustomerInfo>>(Controller.customer, Action.GetInfo, {
      s: this.json(query),
      cid: this.getCustomerId(),
      languageId: this.languageId,
    });
  }

  postUpdateProfile(profile: CustomerInfo) {
    return this.post(Controller.customer, Action.PostInfo, { s: this.json(profile), cid: this.getCustomerId() });
  }

  removeProfilePicture() {
    // The body holds just an enciphered false and no customer id, unlike the other profile
    // requests that change data.
    return this.post(Controller.customer, Action.RemoveAvatar, { s: this.text(false) });
  }

  uploadProfileImageFroBrowser(picture: BrowserFileUpload) {
    return this.post<ReplyWith<{ AvatarUrl: string }>>(Controller.customer, Action.PostAvatarWeb, {
      s: this.json(picture),
    });
  }

  // ---- addresses and places

  getAddressApi() {
    return this.post<ReplyWith<{ Addresses: CustomerAddress[] }>>(Controller.customers, Action.addresses, {
      cid: this.values.customerId,
    });
  }

  /** The empty form of an address. */
  getAddAddressModel() {
    // The address comes wrapped in `Address`, the shape that `addAddressApi` and `editAddressApi`
    // expect back.
    return this.get<ReplyWith<{ Address: CustomerAddress }>>(Controller.customers, Action.GetAddAddress, {
      cid: this.values.customerId,
    });
  }

  /** Replies the saved address as plain JSON text. */
  addAddressApi(address: { Address: CustomerAddress }) {
    return this.post<TextReply>(Controller.customers, Action.PostAddAddress, {
      s: this.json(address),
      cid: this.values.customerId,
    });
  }

  editAddressApi(address: { Address: CustomerAddress }, addressId: number) {
    // Here `c` is the plain address id. `deleteAddressApi` sends the same id enciphered and
    // through `Controller.customer`, so the two bodies can't be swapped.
    return this.post(Controller.customers, Action.PostEditAddress, {
      s: this.json(address),
      c: addressId,
      cid: this.values.customerId,
    });
  }

  deleteAddressApi(addressId: number) {
    return this.post(Controller.customer, Action.addressDelete, {
      c: this.text(addressId),
      cid: this.values.customerId,
    });
  }

  setDefaultAddress(addressId: number) {
    // This action takes the address id under `s`, not `c`, and gets no customer id.
    return this.post(Controller.customer, Action.SetCustomerDefaultAddress, { s: this.text(addressId) });
  }

  getStateByCountryId(countryId: number | string, addSelectStateItem: boolean) {
    // The reply is the bare list without an envelope, so it can't be unwrapped like the reply of
    // `GetCitiesByStateId`.
    return this.get<SelectListItem[]>(Controller.Common, Action.getStatesByCountryId, {
      countryId,
      addSelectStateItem,
    });
  }

  GetCitiesByStateId(stateId: number | string) {
    return this.post<ReplyWith<SelectListItem[]>>(Controller.Common, Action.GetCitiesByStateId, {
      a: this.text(stateId),
    });
  }

  /** One of the two ids is 0. */
  GetZipPostalCodesByStateOrCityId({ cityId, stateId }: { cityId: number | string; stateId: number | string }) {
    // Both keys are sent in either case: `{ cityId: 0, stateId: 12 }` gives an enciphered 0 in `s`
    // and an enciphered 12 in `a`.
    return this.post<ReplyWith<ZipPostalCode[]>>(Controller.Common, Action.GetZipPostalCodesByStateOrCityId, {
      s: this.text(cityId),
      a: this.text(stateId),
    });
  }
}
