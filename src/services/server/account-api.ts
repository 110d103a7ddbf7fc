/*
 * Builds the requests for currency, registration, passwords, the profile and saved addresses, with
 * the lists of places that their forms need. Each method picks the fields to encrypt and gives the
 * rest as they are, then hands the result to the inherited `get`, `post` or `postFile`. Where a
 * reply contains lists or records, `fillMissing` must come last, since the request can't be
 * subscribed to before that. The customer's id and the language come from the shared
 * `AppVariables` at the moment of the call, so they have to be set earlier.
 */
import { Service } from '@angular/core';
import type {
  CustomerInfo,
  LoginResponseData,
  NewPassword,
  PasswordChange,
  PasswordRecovery,
  RegistrationData,
  SocialLoginRequest,
} from '../../records/account.ts';
import type { BrowserFileUpload, ReplyWith, SelectListItem, TextReply } from '../../records/envelope.ts';
import { addressFieldsToFill, type CustomerAddress, type ZipPostalCode } from '../../records/location.ts';
import { SignInApi } from './sign-in-api.ts';

@Service()
export class AccountApi extends SignInApi {
  updateCurencyApi(currencyId: unknown) {
    // `encryptJson` puts no quotes around a number, so language 1 is encrypted as the text 1.
    return this.post('Common', 'SetCurrency', {
      r: this.encryptText(currencyId),
      l: this.encryptJson(this.languageId),
    });
  }

  // ---- sign-up and passwords

  checkSocialLoginExist(request: SocialLoginRequest) {
    return this.post<ReplyWith<LoginResponseData>>('Customer', 'CheckIsUserExist', {
      s: this.encryptJson(request),
    });
  }

  getRegistrationData(referralKey: string) {
    // Only the list of countries is filled here; the other registration fields stay as the server
    // sent them.
    return this.post<ReplyWith<RegistrationData>>('Customer', 'GetRegister', {
      a: this.encryptText(this.values.RoleId),
      c: this.encryptText(referralKey),
    }).fillMissing({ r: { AvailableCountries: [] } });
  }

  postRegistration(registration: RegistrationData) {
    return this.post<TextReply>('Customer', 'PostRegister', {
      s: this.encryptJson(registration),
      l: this.encryptText(this.languageId),
    });
  }

  /** If the server has sent the customer a code, the reply's `l` is the id for `resetPassword`. */
  forgotPass(recovery: PasswordRecovery) {
    return this.post<TextReply & ReplyWith<number | string, 'l'>>('customer', 'PasswordRecoverySend', {
      s: this.encryptJson(recovery),
    });
  }

  resetPassword(password: NewPassword, resetId: number | string) {
    // Here `cid` carries the id from the reply to `forgotPass`, not a customer's id, so this works
    // without a sign-in.
    return this.post<TextReply>('customer', 'ResetPassword', { s: this.encryptJson(password), cid: resetId });
  }

  /** The reply's `l` is the new login token. */
  changePassword(change: PasswordChange) {
    return this.post<TextReply<'r' | 'l'>>('customer', 'PostChangePassword', {
      s: this.encryptJson(change),
      cid: this.values.customerId,
    });
  }

  // ---- profile

  getMyProfile(query: { Id: number; CustomerRoleId: number }) {
    return this.get<ReplyWith<CustomerInfo>>('Customer', 'GetInfo', {
      s: this.encryptJson(query),
      cid: this.getCustomerId(),
      languageId: this.languageId,
    }).fillMissing({
      r: { AvailableCountries: [], AvailableStates: [], AvailableCities: [], AvailableZipPostalCodes: [] },
    });
  }

  postUpdateProfile(profile: CustomerInfo) {
    // For a guest `getCustomerId` gives undefined, and the body then has no `cid` at all once it
    // is written as JSON.
    const body = { s: this.encryptJson(profile), cid: this.getCustomerId() };
    return this.post('Customer', 'PostInfo', body);
  }

  removeProfilePicture() {
    return this.post('Customer', 'RemoveAvatar', { s: this.encryptText(false) });
  }

  uploadProfileImageFroBrowser(picture: BrowserFileUpload) {
    // The picture's whole record is encrypted as JSON, and the request runs under the time limit
    // for files.
    return this.postFile<ReplyWith<{ AvatarUrl: string }>>('Customer', 'PostAvatarWeb', picture);
  }

  // ---- addresses and places

  /** Loads an empty address record, which also says which fields the address form shows. */
  getAddAddressModel() {
    return this.get<ReplyWith<{ Address: CustomerAddress }>>('customer', 'GetAddAddress', {
      cid: this.values.customerId,
    }).fillMissing({ r: { Address: addressFieldsToFill } });
  }

  /** The reply's `r` is the saved address as JSON text, not encrypted. */
  addAddressApi(address: { Address: CustomerAddress }) {
    return this.post<TextReply>('customer', 'PostAddAddress', {
      s: this.encryptJson(address),
      cid: this.values.customerId,
    });
  }

  editAddressApi(address: { Address: CustomerAddress }, addressId: number) {
    // The address id goes out unencrypted here, whereas `deleteAddressApi` encrypts the same field
    // `c`. Keep the difference, because each action expects its own form.
    return this.post('customer', 'PostEditAddress', {
      s: this.encryptJson(address),
      c: addressId,
      cid: this.values.customerId,
    });
  }

  deleteAddressApi(addressId: number) {
    return this.post('Customer', 'DeleteAddress', {
      c: this.encryptText(addressId),
      cid: this.values.customerId,
    });
  }

  setDefaultAddress(addressId: number) {
    return this.post('Customer', 'SetCustomerDefaultAddress', { s: this.encryptText(addressId) });
  }

  getStateByCountryId(countryId: number | string, addSelectStateItem: boolean) {
    // This reply is the bare list without an `r` around it, so the value to fill in is `[]` and
    // not `{ r: [] }`.
    return this.get<SelectListItem[]>('Common', 'GetStatesByCountryId', {
      countryId,
      addSelectStateItem,
    }).fillMissing([]);
  }

  GetCitiesByStateId(stateId: number | string) {
    return this.post<ReplyWith<SelectListItem[]>>('Common', 'GetCitiesByStateId', {
      a: this.encryptText(stateId),
    }).fillMissing({ r: [] });
  }

  /** Pass one of the two ids, and 0 for the other. */
  GetZipPostalCodesByStateOrCityId({ cityId, stateId }: { cityId: number | string; stateId: number | string }) {
    // The city goes into `s` and the state into `a`: city 5 with state 0 asks by city, city 0 with
    // state 5 by state.
    return this.post<ReplyWith<ZipPostalCode[]>>('Common', 'GetZipPostalCodesByStateOrCityId', {
      s: this.encryptText(cityId),
      a: this.encryptText(stateId),
    }).fillMissing({ r: [] });
  }
}
