import { Injectable, inject } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { LoginResult } from '../../../common/enums.ts';
import { OrderService } from '../../../services/server/order.service.ts';
import { hasReason } from '../../../utility/asking/failures.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { inFront } from '../../../utility/pages/in-front.ts';
import { Popups } from '../../popups/popups.ts';
import { PaymentChoices } from './payment-choices.ts';

/** Opens the customer's wallet for a payment. Most wallets have a password. */
@Injectable()
export class WalletLock {
  private readonly choices = inject(PaymentChoices);
  private readonly common = inject(CommonUtility);
  private readonly isInFront = inFront();
  private readonly orderService = inject(OrderService);
  private readonly popups = inject(Popups);
  private memberNumber?: string;

  /** Asks for the password if there is one. Returns true if the wallet can be used. */
  async open(): Promise<boolean> {
    const { choices } = this;
    if (!choices.paymentMethodModel()?.EwalletPasswordEnabled) {
      choices.payFromWallet('');
      return true;
    }
    const password = await this.popups.askWalletPassword();
    if (!password || !(await this.isAccepted(password))) return false;
    choices.payFromWallet(password);
    return true;
  }

  /**
   * Call it just before an order is sent. An order on another device locks the wallet again, and the password can have
   * been changed there. Asks for the password only if the known one is refused. Returns true if the order can be sent.
   */
  async openAgain(): Promise<boolean> {
    const { choices } = this;
    if (!choices.payment()?.walletPart || !choices.paymentMethodModel()?.EwalletPasswordEnabled) return true;
    try {
      await this.check(choices.walletPassword());
      return true;
    } catch (failure) {
      if (this.isInFront()) this.showFailure(failure);
      return hasReason(failure) && this.isInFront() && this.open();
    }
  }

  private async isAccepted(password: string): Promise<boolean> {
    try {
      await this.check(password);
      return true;
    } catch (failure) {
      if (this.isInFront()) this.showFailure(failure);
      return false;
    }
  }

  private async check(password: string): Promise<void> {
    const { common, orderService } = this;
    this.memberNumber ??= await firstValueFrom(orderService.getMemNo()).catch(() => undefined);
    const request = orderService.getEWalletPasswordSatus(this.memberNumber, password);
    await common.askByStatus(request, (status) => status === LoginResult.Successful);
  }

  private showFailure(failure: unknown): void {
    this.common.showFailure(failure, { firstListNames: ['LoginError', 'server_error'] });
  }
}
