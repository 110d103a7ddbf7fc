import { Service, inject } from '@angular/core';
import { ApiResultStatus } from '../../common/enums.ts';
import type { LoginResponseData } from '../../records/account.ts';
import { AccountApi } from '../../services/server/account-api.ts';
import { AppVariables } from '../../utility/app-variables.ts';
import { CommonUtility } from '../../utility/common-utility.ts';

@Service()
export class SocialCustomers {
  private readonly accountApi = inject(AccountApi);
  private readonly common = inject(CommonUtility);
  private readonly values = inject(AppVariables);

  /**
   * Returns the login if the social account belongs to a customer, and "unknown" if not. Returns undefined after a
   * failure.
   */
  async findCustomer(SocialAccountId: string, Username: string): Promise<LoginResponseData | 'unknown' | undefined> {
    const { accountApi, common, values } = this;
    try {
      const request = {
        Username,
        PushPlayerId: common.storedText('OneSignalPushPlayerId'),
        CustomerRoleId: values.RoleId,
        VendorTypeId: values.VendorTypeId,
        SocialAccountId,
        IsSocialSignIn: true as const,
      };
      const { r, Status } = await common.ask(accountApi.checkSocialLoginExist(request));
      if (Status === ApiResultStatus.Fail) return 'unknown';
      if (Status !== ApiResultStatus.Success) return undefined;
      const reply = common.readField(r);
      if (!reply) common.showErrorToast('Server Error!');
      return reply;
    } catch (failure) {
      common.showFailure(failure);
      return undefined;
    }
  }
}
