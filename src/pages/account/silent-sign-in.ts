import { Service, inject } from '@angular/core';
import { ApiResultStatus } from '../../common/enums.ts';
import type { LoginRequest, LoginResponseData } from '../../records/account.ts';
import { SignInApi } from '../../services/server/sign-in-api.ts';
import { AppVariables } from '../../utility/app-variables.ts';
import { failureTexts, isHandled } from '../../utility/asking/failures.ts';
import { CommonUtility } from '../../utility/common-utility.ts';

/**
 * Signs in without showing any message. This is also used after a lost reply, to find out whether the server has
 * accepted a registration or a new password.
 */
@Service()
export class SilentSignIn {
  private readonly api = inject(SignInApi);
  private readonly common = inject(CommonUtility);
  private readonly values = inject(AppVariables);

  /** Returns undefined if the server refuses the login, and throws if there is no answer. */
  async signIn(
    login: Pick<LoginRequest, 'CountryCode' | 'Password' | 'Username'>,
  ): Promise<LoginResponseData | undefined> {
    const { RoleId: CustomerRoleId, VendorTypeId } = this.values;
    const PushPlayerId = this.api.pushId;
    try {
      const request = this.api.memberLogin({ ...login, PushPlayerId, CustomerRoleId, VendorTypeId });
      const { r, Status } = await this.common.ask(request);
      return Status === ApiResultStatus.Success ? this.common.readField(r) : undefined;
    } catch (failure) {
      if (isHandled(failure) || !failureTexts(failure).length) throw failure;
      return undefined;
    }
  }
}
