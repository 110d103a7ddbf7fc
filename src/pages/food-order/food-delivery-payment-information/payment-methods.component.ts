/*
 * Lets the customer choose how to pay: a method from the server's list, the wallet, or both. The
 * choices are kept in `Checkout`, which computes the amounts from them. A change of method is
 * shown at once and then reported to the server, while the wallet is switched on after its
 * password has been checked, if one is required. The notes about the wallet minimum and the
 * cashback are computed from the loaded order.
 */
import { Component, computed, inject } from '@angular/core';
import { addIcons } from 'ionicons';
import { cashOutline, globeOutline, walletOutline } from 'ionicons/icons';
import { firstValueFrom } from 'rxjs';
import { KIT } from '../../../components/kit.ts';
import { Popups } from '../../../components/popups.ts';
import { SHARED } from '../../../components/shared.ts';
import type { PaymentMethodOption } from '../../../records/food-order.ts';
import { OrderService } from '../../../services/order.service.ts';
import { PaymentMethods } from '../../../utility/app-constant.ts';
import { Busy } from '../../../utility/busy.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { LoginResult } from '../../../utility/enums.ts';
import { less } from '../../../utility/money.ts';
import { isWallet } from '../../../utility/order-payment.ts';
import { Checkout } from './checkout.ts';

addIcons({ cashOutline, globeOutline, walletOutline });

/** How the order is paid: from the wallet, with collected cashback, and by which method the rest. */
@Component({
  selector: 'app-payment-methods',
  templateUrl: './payment-methods.component.html',
  styleUrl: './payment-methods.component.css',
  imports: [KIT, SHARED],
  host: { class: 'stack' },
})
export class PaymentMethodsComponent {
  private readonly common = inject(CommonUtility);
  private readonly orderService = inject(OrderService);
  private readonly popups = inject(Popups);
  protected readonly checkout = inject(Checkout);
  protected readonly less = less;

  protected readonly openingWallet = new Busy();
  /**
   * Kept after the first successful lookup, so that a second password attempt doesn't ask for it
   * again.
   */
  private memberNumber?: string;

  /**
   * The wallet is in the same list but has its own switch, so a list with just the wallet counts
   * as having no other methods.
   */
  protected readonly hasOtherMethods = computed(
    () => !!this.checkout.paymentMethodModel()?.PaymentMethods.some((method) => !isWallet(method)),
  );
  /**
   * Empty as soon as nothing is missing for the wallet.
   */
  protected readonly MinimumOrderSubTotalAmountNote = computed(() => {
    const missing = this.checkout.missingForWallet();
    return missing ? this.text('ewallet.MinimumOrderSubTotalAmount.note', this.checkout.price(missing)) : '';
  });
  protected readonly cashback = computed(() => this.checkout.shoppingCartModel()?.CashbackWalletSettings);
  protected readonly cashbackEarningNote = computed(() => {
    const { PerOrderCashbackPercentage: percentage = 0, PerOrderMaximumCashbackAmount: most = 0 } =
      this.cashback() ?? {};
    const note = this.text('Cashback.Note.Part1', `${percentage}%`);
    // The cap is mentioned if there is both a percentage and a maximum. With 5 and 50 the note
    // names 5% and the price of 50; with 5 and 0 it ends after the 5%.
    if (!(percentage > 0 && most > 0)) return note;
    const cap = this.common.getLanguageResoureString('Cashback.Note.Part2');
    // The second text has its own placeholder, `{1}`, which `text` doesn't fill.
    return `${note} ${cap.replace('{1}', this.checkout.price(most))}`;
  });

  private text(key: string, value: string): string {
    return this.common.getLanguageResoureString(key).replace('{0}', value);
  }

  protected icon({ PaymentMethodSystemName: name }: PaymentMethodOption): string {
    const { COD, EWallet } = PaymentMethods;
    return name === COD ? 'cash-outline' : name === EWallet ? 'wallet-outline' : 'globe-outline';
  }

  // ---- the method

  /** The server is told of every choice. A refusal shows, and the choice stays: placing the order decides. */
  protected async changePaymentMethod(systemName: string): Promise<void> {
    const { checkout, common } = this;
    // Choosing the current method again sends no request.
    if (systemName === checkout.PaymentMethodSystemName()) return;
    // Set before the request, so that the page reacts at once and the choice outlasts a failure.
    checkout.PaymentMethodSystemName.set(systemName);
    const usesPoints = !!checkout.paymentMethodModel()?.UseRewardPoints;
    try {
      const { ShortName } = await common.ask(this.orderService.SelectPaymentMethod(systemName, usesPoints), 'r');
      checkout.takeShortName(systemName, ShortName);
    } catch (failure) {
      common.showFailure(failure);
    }
  }

  // ---- the wallet

  protected checkEwalletPassword(): void {
    void this.openingWallet.run(async () => {
      const { checkout, popups } = this;
      if (checkout.paymentMethodModel()?.EwalletPasswordEnabled) {
        const password = await popups.askWalletPassword();
        // A cancelled popup or a refused password leaves the wallet switched off.
        if (!password || !(await this.eWalletPasswordStatus(password))) return;
      }
      checkout.useEwalletOption.set(true);
    });
  }

  private async eWalletPasswordStatus(password: string): Promise<boolean> {
    const { common, orderService } = this;
    try {
      // A failed lookup isn't reported here: the check goes on without a number, and the next
      // attempt asks for it again.
      this.memberNumber ??= await firstValueFrom(orderService.getMemNo()).catch(() => undefined);
      const { Status } = await common.ask(orderService.getEWalletPasswordSatus(this.memberNumber, password));
      // Leads to the catch below, so a refused password and a failed request both show a message
      // and return false.
      if (Status !== LoginResult.Successful) throw undefined;
      return true;
    } catch (failure) {
      common.showFailure(failure, { first: ['LoginError', 'server_error'] });
      return false;
    }
  }

  /**
   * Switching the wallet off needs neither a password nor a request.
   */
  protected RemoveEwalletPaymentOption(): void {
    this.checkout.useEwalletOption.set(false);
  }
}
