/*
 * Connects the payment controls of the page to PaymentChoices, which holds the state and computes
 * the amounts. Using the wallet goes through WalletLock inside a guard, while giving it up takes
 * effect at once. The offered methods and the notes then follow from the signals.
 */
import { Component, computed, inject, input, output } from '@angular/core';
import { withMinus, withAmount } from '../../../common/money.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { IONIC } from '../../kit.ts';
import { SHARED } from '../../shared.ts';
import { MethodsFailedComponent } from './methods-failed.component.ts';
import { isWallet } from './order-payment.ts';
import { PaymentChoices } from './payment-choices.ts';
import { PaymentMethodComponent } from './payment-method.component.ts';
import { scrollWhenMissing } from './scroll-when-missing.ts';
import { WalletLock } from './wallet-lock.ts';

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
  private readonly walletLock = inject(WalletLock);
  protected readonly choices = inject(PaymentChoices);
  protected readonly withMinus = withMinus;

  /**
   * Registered with the choices, so isChanging also covers the time in which the wallet is being
   * opened.
   */
  protected readonly checkingWalletPassword = this.choices.guardChange();

  constructor() {
    // This has to run during construction, because it calls inject and effect.
    scrollWhenMissing('method');
  }

  protected readonly hasMethodsBesidesWallet = computed(
    () => !!this.choices.paymentMethodModel()?.PaymentMethods.some((method) => !isWallet(method)),
  );
  /**
   * Empty once the minimum is reached. With a minimum of 300 and a discounted sub-total of 250,
   * the note names 50.
   */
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
    void this.checkingWalletPassword.run(() => this.walletLock.open());
  }

  /**
   * The wallet's part falls to 0 and is added to toPay. If the wallet had paid all 380, they are
   * now due by another method, and the first one offered is selected, as the wallet is no longer
   * in the list.
   */
  protected RemoveEwalletPaymentOption(): void {
    this.choices.useEwalletOption.set(false);
  }
}
