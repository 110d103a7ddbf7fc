import { Component, computed, inject, signal, viewChild, type OnInit } from '@angular/core';
import { form } from '@angular/forms/signals';
import { NavController } from '@ionic/angular/nav-controller';
import { firstValueFrom } from 'rxjs';
import { PaymentMethods } from '../../../common/app-constant.ts';
import { LoginResult, OrderType } from '../../../common/enums.ts';
import { amountText, withMinus, money, withAmount } from '../../../common/money.ts';
import { FormDirective } from '../../../components/form/form.directive.ts';
import { IONIC } from '../../../components/kit.ts';
import { Popups } from '../../../components/popups/popups.ts';
import { SHARED } from '../../../components/shared.ts';
import { MethodsFailedComponent } from '../../../components/widgets/payment/methods-failed.component.ts';
import { isWallet, offeredMethods, splitPayment } from '../../../components/widgets/payment/order-payment.ts';
import { PaymentMethodComponent } from '../../../components/widgets/payment/payment-method.component.ts';
import { TermsLinkDirective } from '../../../components/widgets/payment/terms-link.directive.ts';
import type { PaymentMethodModel, ShippingMethod } from '../../../records/food-order.ts';
import { OrderService } from '../../../services/server/order.service.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { byResponseStatus } from '../../../utility/asking/replies.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { inFront } from '../../../utility/pages/in-front.ts';
import { navigationState } from '../../../utility/pages/navigation-state.ts';
import { Stack } from '../../../utility/pages/stack.ts';
import { withCount } from '../../../utility/texts/with-count.ts';
import { paymentFormRules, withPaymentMethod, emptyPaymentForm, type OrderToPay } from './payment-choice.ts';

interface PaymentPageState {
  checkoutRawData: OrderToPay;
  /** The amount as text, with its currency. */
  orderTotal: string;
  orderTotalInt: number;
  DeliveryMethodId: string;
  DeliveryMethodText: string;
}

/** Lets the customer choose how an order is shipped and paid, before the checkout page. */
@Component({
  selector: 'app-food-delivery-payment',
  templateUrl: './food-delivery-payment.page.html',
  imports: [IONIC, MethodsFailedComponent, PaymentMethodComponent, SHARED, TermsLinkDirective],
})
export class FoodDeliveryPaymentPage implements OnInit {
  private readonly common = inject(CommonUtility);
  private readonly isInFront = inFront();
  private readonly navigation = inject(NavController);
  private readonly orderService = inject(OrderService);
  private readonly popups = inject(Popups);
  private readonly stack = inject(Stack);
  private readonly values = inject(AppVariables);

  protected readonly state = navigationState<Partial<PaymentPageState>>();
  private readonly model = computed(() => this.state()?.checkoutRawData);
  protected readonly withMinus = withMinus;
  protected readonly isDataLoaded = signal(false);
  protected readonly price = (amount: number) => money(amount, this.state()?.orderTotal || this.values.currencySymbol);

  // ---- shipping

  protected readonly shippingMethods = signal<readonly ShippingMethod[]>([]);
  protected readonly selectedShippingMethod = signal('');
  protected readonly getShippingId = ({ Name, ShippingRateComputationMethodSystemName: system }: ShippingMethod) =>
    `${Name}___${system}`;

  // ---- payment

  protected readonly paymentMethodModel = signal<PaymentMethodModel | undefined>(undefined);
  protected readonly methodsFailure = signal<{ reason: unknown } | undefined>(undefined);
  protected readonly useEwalletOption = signal(false);
  private readonly passwordEnabled = signal(false);
  private readonly methods = computed(() => this.paymentMethodModel()?.PaymentMethods ?? []);
  protected readonly showEwallet = computed(() => this.methods().some(isWallet));
  protected readonly paymentAmounts = computed(() =>
    splitPayment({
      priceAfterCoupon: this.state()?.orderTotalInt ?? 0,
      wallet: this.showEwallet() ? this.paymentMethodModel() : undefined,
      isWalletUsed: this.useEwalletOption(),
    }),
  );
  /** The system name of the chosen payment method. After loading, it is the one that the server has selected. */
  private readonly chosenMethodName = signal<string | undefined>(undefined);
  private readonly methodChoice = computed(() =>
    offeredMethods(this.methods(), this.chosenMethodName(), this.paymentAmounts()),
  );
  protected readonly selectedPaymentMethod = computed(() => this.methodChoice().method?.PaymentMethodSystemName ?? '');
  protected readonly showPaymentMode = computed(
    () => !this.methodChoice().offered.some(isWallet) && !this.model()?.BypassPaymentMethodSelectionIfOnlyOne,
  );
  protected readonly paymentMethods = computed(() => this.methodChoice().offered);
  protected readonly isCheque = computed(() => this.selectedPaymentMethod() === PaymentMethods.ChequeOrder);
  protected readonly rewardPointText = computed(() => {
    const { RewardPointsAmount = '', RewardPointsBalance = 0 } = this.paymentMethodModel() ?? {};
    const text = this.common.getLanguageResoureString('checkout.userewardpoints');
    return withAmount(withCount(text, RewardPointsBalance), amountText(RewardPointsAmount, this.values.currencySymbol));
  });

  private readonly enteredValues = signal(emptyPaymentForm);
  protected readonly form = form(this.enteredValues, (path) => paymentFormRules(path, this.isCheque), {
    submission: { action: () => this.checkoutOrder() },
  });
  protected readonly formDirective = viewChild(FormDirective);
  /** The wallet password that the customer has typed. It is deleted as soon as it is sent to the server. */
  private ewalletPassword = '';

  ngOnInit(): void {
    if (this.model()) void this.load();
    else void this.stack.replacePage('/food-delivery-shopping-cart');
  }

  private async load(): Promise<void> {
    await Promise.all([this.getShippingMethods(), this.getPaymentMethods()]);
    this.isDataLoaded.set(true);
  }

  /** Loads the shipping methods, and whether the wallet needs a password. The customer can continue if that fails. */
  private async getShippingMethods(): Promise<void> {
    try {
      const reply = await this.common.ask(this.orderService.getShippingMethods());
      const shipping = this.common.readField(reply.r);
      this.shippingMethods.set(shipping?.ShippingMethods ?? []);
      this.passwordEnabled.set(!!shipping?.PasswordEnabled);
    } catch (failure) {
      this.common.showRefusal(failure);
    }
  }

  protected async getPaymentMethods(): Promise<void> {
    this.methodsFailure.set(undefined);
    try {
      const methods = await this.common.require(this.orderService.getPaymentMethods(OrderType.Individual), 'r');
      this.chosenMethodName.set(methods.PaymentMethods.find(({ Selected }) => Selected)?.PaymentMethodSystemName);
      this.paymentMethodModel.set(methods);
    } catch (reason) {
      this.methodsFailure.set({ reason });
    }
  }

  protected changePaymentMethod(systemName: string): void {
    this.chosenMethodName.set(systemName);
  }

  protected toggleRewardPoints(UseRewardPoints: boolean): void {
    this.paymentMethodModel.update((model) => model && { ...model, UseRewardPoints });
  }

  // ---- the wallet

  protected useEwalletPaymentOption(): void {
    this.useEwalletOption.set(true);
    if (this.passwordEnabled()) void this.openEwalletModal();
  }

  protected RemoveEwalletPaymentOption(): void {
    this.useEwalletOption.set(false);
    this.chosenMethodName.set(undefined);
  }

  /** Asks for the wallet password, and submits the form when it is entered. */
  private async openEwalletModal(): Promise<void> {
    this.ewalletPassword = (await this.popups.askWalletPassword()) ?? '';
    if (this.ewalletPassword && this.isInFront()) this.formDirective()?.element.requestSubmit();
  }

  private async checkWalletPassword(): Promise<void> {
    const { orderService } = this;
    const password = this.ewalletPassword;
    this.ewalletPassword = '';
    const memNo = await firstValueFrom(orderService.getMemNo()).catch(() => undefined);
    const request = orderService.getEWalletPasswordSatus(memNo, password);
    await this.common.askByStatus(request, (status) => status === LoginResult.Successful);
  }

  // ---- the checkout

  private async checkoutOrder(): Promise<void> {
    const { common, orderService } = this;
    const model = this.model()!;
    const method = this.selectedPaymentMethod();
    const paysFromWallet = method === PaymentMethods.EWallet;
    const errorText =
      (!model.selectedBillingAddressId && 'Please select billing address!!!') ||
      (!model.BypassShippingMethodSelectionIfOnlyOne &&
        !model.selectedShippingAddressId &&
        'Please select shipping address!!!');
    if (errorText) return common.showErrorToast(errorText);
    if (paysFromWallet && this.passwordEnabled()) {
      if (!this.ewalletPassword) return void this.openEwalletModal();
      await this.checkWalletPassword();
    }
    const shipping = this.selectedShippingMethod();
    if (this.shippingMethods().length && (shipping || !paysFromWallet)) {
      await common.askByStatus(orderService.SelectShippingMethod(shipping), byResponseStatus);
    }
    const usesPoints = !!this.paymentMethodModel()?.UseRewardPoints;
    await common.askByStatus(orderService.SelectPaymentMethod(method, usesPoints), byResponseStatus);
    if (this.isInFront()) this.openCheckout(withPaymentMethod(model, method, this.enteredValues()));
  }

  private openCheckout(checkoutRawData: OrderToPay): void {
    const { DeliveryMethodId: deliveryMethodId, DeliveryMethodText: deliveryMethodText } = this.state()!;
    const { DiscountBox: discountBox, VendorId: vendorId } = checkoutRawData;
    const state = { checkoutRawData, deliveryMethodId, deliveryMethodText, discountBox, vendorId };
    void this.navigation.navigateForward('/food-delivery-payment-information', { state });
  }
}
