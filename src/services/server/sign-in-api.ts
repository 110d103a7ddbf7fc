import { Service } from '@angular/core';
import { map } from 'rxjs';
import type { LoginRequest, LoginResponseData, OtpModel, OtpRequest, SignInSettings } from '../../records/account.ts';
import type { ReplyWith, TextReply } from '../../records/envelope.ts';
import { addressFieldsToFill, type CustomerAddress } from '../../records/location.ts';
import { ShellApi } from './shell-api.ts';

/**
 * Requests for signing in and for the saved addresses. Every visit loads this file, so put other requests into another
 * service.
 */
@Service()
export class SignInApi extends ShellApi {
  getLoginData() {
    return this.post<ReplyWith<SignInSettings>>('Customer', 'GetLogin', {
      s: this.encryptText(false),
      a: this.encryptText(this.values.RoleId),
    }).fillMissing({ r: { customerSettings: {}, AvailableCountries: [] } });
  }

  memberLogin(request: LoginRequest) {
    return this.post<ReplyWith<LoginResponseData>>('Customer', 'PostLogin', {
      s: this.encryptJson(request),
      l: this.encryptText(this.languageId),
    });
  }

  /** Asks for a one-time code. If the code was sent, the reply's `r` has a value. If not, `e` is the reason. */
  getGenratedOTP(model: OtpModel) {
    const request: OtpRequest = {
      email: model.email,
      phoneNumber: model.mobileNumber,
      otpType: model.otpType,
      CustomerRoleId: this.values.RoleId,
      ReferralCode: model.ReferralCode,
      CountryCode: model.countryCode,
    };
    const toRefusal = (reason?: string | null) => ({ e: reason || this.common.failureText(undefined) });
    return this.post<TextReply>('Common', 'GenerateAndSendSendOTP', { s: this.encryptJson(request) }).pipe(
      map((reply) => (reply?.r ? reply : toRefusal(reply?.e))),
    );
  }

  getAddressApi() {
    return this.post<ReplyWith<{ Addresses: CustomerAddress[] }>>('customer', 'Addresses', {
      cid: this.values.customerId,
    }).fillMissing({ r: { Addresses: [addressFieldsToFill] } });
  }
}
