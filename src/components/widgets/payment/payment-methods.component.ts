import { Component, computed, inject, input, output } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { LoginResult } from '../../../common/enums.ts';
import { withMinus, withAmount } from '../../../common/money.ts';
import { OrderService } from '../../../services/server/order.service.ts';
import { Busy } from '../../../utility/busy.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { inFront } from '../../../utility/pages/in-front.ts';
import { IONIC } from '../../kit.ts';
import { Popups } from '../../popups/popups.ts';
import { SHARED } from '../../shared.ts';
import { MethodsFailedComponent } from './methods-failed.component.ts';
import { isWallet } from './order-payment.ts';
import { PaymentChoices } from './payment-choices.ts';
import { PaymentMethodComponent } from './payment-method.component.ts';

/**
 * Lets the customer pay from the wallet, and choose how to pay the remaining amount. Content inside the element is
 * shown between the wallet and the payment methods.
 */
@Component({
  selector: 'app-payment-methods',
  templateUrl: './payment-methods.component.html',
  styleUrl: './payment-methods.component.css',
  imports: [IONIC, MethodsFailedComponent, PaymentMethodComponent, SHARED],
  host: { class: 'stack' },
})
export class PaymentMethodsComponent {
  readonly hidesMethods = input(false);
  readonly retry = output();

  private readonly common = inject(CommonUtility);
  private readonly isInFront = inFront();
  private readonly orderService = inject(OrderService);
  private readonly popups = inject(Popups);
  protected readonly choices = inject(PaymentChoices);
  protected readonly withMinus = withMinus;

  protected readonly checkingWalletPassword = new Busy();
  private memberNumber?: string;

  protected readonly hasMethodsBesidesWallet = computed(
    () => !!this.choices.paymentMethodModel()?.PaymentMethods.some((method) => !isWallet(method)),
  );
  protected readonly MinimumOrderSubTotalAmountNote = computed(() => {
    const missingAmount = this.choices.amountBelowWalletMinimum();
    const note = this.common.getLanguageResoureString('ewallet.MinimumOrderSubTotalAmount.note');
    return missingAmount ? withAmount(note, this.choices.price(missingAmount)) : '';
  });

  protected changePaymentMethod(systemName: string): void {
    if (systemName !== this.choices.PaymentMethodSystemName()) this.choices.changePaymentMethod(systemName);
  }

  // ---- the wallet

  protected checkEwalletPassword(): void {
    void this.checkingWalletPassword.run(async () => {
      const { choices, popups } = this;
      if (!choices.paymentMethodModel()?.EwalletPasswordEnabled) return choices.payFromWallet('');
      const password = await popups.askWalletPassword();
      if (password && (await this.eWalletPasswordStatus(password))) choices.payFromWallet(password);
    });
  }

  /** Returns true if the server has accepted the password. */
  private async eWalletPasswordStatus(password: string): Promise<boolean> {
    const { common, orderService } = this;
    try {
      this.memberNumber ??= await firstValueFrom(orderService.getMemNo()).catch(() => undefined);
      const request = orderService.getEWalletPasswordSatus(this.memberNumber, password);
      await common.askByStatus(request, (status) => status === LoginResult.Successful);
      return true;
    } catch (failure) {
      if (this.isInFront()) common.showFailure(failure, { firstListNames: ['LoginError', 'server_error'] });
      return false;
    }
  }

  protected RemoveEwalletPaymentOption(): void {
    this.choices.useEwalletOption.set(false);
  }
}
