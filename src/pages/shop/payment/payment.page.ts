import { Component, computed, inject, linkedSignal, signal, viewChild } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { addIcons } from 'ionicons';
import { arrowForward, calendarOutline } from 'ionicons/icons';
import { firstValueFrom } from 'rxjs';
import { LoginResult, OrderType } from '../../../common/enums.ts';
import { amountText, withAmount } from '../../../common/money.ts';
import { FormDirective } from '../../../components/form/form.directive.ts';
import { IONIC } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import { PaymentMethodComponent } from '../../../components/widgets/payment/payment-method.component.ts';
import { TermsLinkDirective } from '../../../components/widgets/payment/terms-link.directive.ts';
import type { CheckoutRawData, PaymentMethodModel, ShippingMethod } from '../../../records/food-order.ts';
import { OrderService } from '../../../services/server/order.service.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { byResponseStatus } from '../../../utility/asking/replies.ts';
import { isUnanswered } from '../../../utility/asking/retry-until-answered.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { Loading } from '../../../utility/lists/loading.ts';
import { inFront } from '../../../utility/pages/in-front.ts';
import { navigationState } from '../../../utility/pages/navigation-state.ts';
import { redirectIfMissing } from '../../../utility/pages/redirect-if-missing.ts';
import { withCount } from '../../../utility/texts/with-count.ts';
import { CheckoutStepsComponent } from '../checkout-steps.component.ts';
import {
  requiredDetailsOf,
  cashNoteLabel,
  chequeOf,
  isPaidFromWallet,
  isPaidInCash,
  paymentForm,
} from './payment-form.ts';

addIcons({ arrowForward, calendarOutline });

/** The text that tells the server which shipping method was chosen. */
const shippingText = ({ Name, ShippingRateComputationMethodSystemName: system }: ShippingMethod) =>
  `${Name}___${system}`;

/** The second step of the general shop's checkout: the methods of shipping and payment. */
@Component({
  selector: 'app-payment',
  templateUrl: './payment.page.html',
  imports: [CheckoutStepsComponent, IONIC, PaymentMethodComponent, SHARED, TermsLinkDirective],
})
export class PaymentPage {
  private readonly common = inject(CommonUtility);
  private readonly isInFront = inFront();
  private readonly navigation = inject(NavController);
  private readonly orderService = inject(OrderService);
  private readonly values = inject(AppVariables);

  private readonly state = navigationState<{ checkoutRawData?: CheckoutRawData; orderTotal?: string }>();
  protected readonly loading = new Loading();

  private readonly shippingModel = signal<{ PasswordEnabled: boolean; ShippingMethods: ShippingMethod[] } | undefined>(
    undefined,
  );
  private readonly paymentModel = signal<PaymentMethodModel | undefined>(undefined);
  protected readonly shippingMethods = computed(() => this.shippingModel()?.ShippingMethods ?? []);
  protected readonly paymentMethods = computed(() => this.paymentModel()?.PaymentMethods ?? []);
  protected readonly skipsPaymentChoice = computed(
    () => !!this.state()?.checkoutRawData?.BypassPaymentMethodSelectionIfOnlyOne,
  );

  private readonly preselectedShipping = computed(() => {
    const preselected = this.shippingMethods().find(({ Selected }) => Selected) ?? this.shippingMethods()[0];
    return preselected ? shippingText(preselected) : '';
  });
  protected readonly shippingChoice = linkedSignal(() => this.preselectedShipping());
  protected readonly paymentChoice = linkedSignal(
    () =>
      (this.paymentMethods().find(({ Selected }) => Selected) ?? this.paymentMethods()[0])?.PaymentMethodSystemName ??
      '',
  );
  protected readonly usesRewardPoints = linkedSignal(() => !!this.paymentModel()?.UseRewardPoints);
  /**
   * The cart's total. It is empty if the customer has changed the shipping method or the use of reward points, because
   * the new total isn't known yet.
   */
  protected readonly orderTotal = computed(() => {
    const hasChanged =
      this.shippingChoice() !== this.preselectedShipping() ||
      this.usesRewardPoints() !== !!this.paymentModel()?.UseRewardPoints;
    return hasChanged ? '' : this.state()?.orderTotal || '0';
  });
  protected readonly rewardText = computed(() => {
    const { DisplayRewardPoints, RewardPointsAmount, RewardPointsBalance } = this.paymentModel() ?? {};
    if (!DisplayRewardPoints) return '';
    const text = this.common.getLanguageResoureString('checkout.userewardpoints');
    const currencySource = this.state()?.orderTotal || this.values.currencySymbol;
    const amount = amountText(RewardPointsAmount, currencySource);
    return withAmount(withCount(text, RewardPointsBalance ?? 0), amount);
  });

  protected readonly requiredDetails = computed(() =>
    requiredDetailsOf(this.paymentChoice(), !!this.shippingModel()?.PasswordEnabled),
  );
  protected readonly paysCash = computed(() => isPaidInCash(this.paymentChoice()));
  protected readonly details = paymentForm(
    () => (this.skipsPaymentChoice() ? 'nothing' : this.requiredDetails()),
    () => this.placeOrder(),
  );
  private memberNumber = '';

  protected readonly formDirective = viewChild(FormDirective);
  protected readonly cashNoteLabel = cashNoteLabel;
  protected readonly shippingText = shippingText;

  constructor() {
    redirectIfMissing(() => this.state()?.checkoutRawData, '/shopping-cart');
    if (this.state()) void this.load();
  }

  protected load(): Promise<void> {
    return this.loading.run(async () => {
      const loadingMemberNumber = this.getMemNo().catch(() => undefined);
      await this.skipIfRefused(() => this.getShippingMethods());
      // The payment methods can depend on the shipping method, so they are loaded afterwards.
      await this.skipIfRefused(() => this.getPaymentMethods());
      await loadingMemberNumber;
    });
  }

  /**
   * Loads a part of the page. If the server refuses that, the customer sees the reason, and the page is shown without
   * that part.
   */
  private async skipIfRefused(load: () => Promise<void>): Promise<void> {
    try {
      await load();
    } catch (failure) {
      if (isUnanswered(failure)) throw failure;
      this.common.showFailure(failure);
    }
  }

  private async getMemNo(): Promise<void> {
    if (this.values.isLoggedIn) this.memberNumber = await firstValueFrom(this.orderService.getMemNo());
  }

  /** Loads the member number if that has failed before. The number is sent with the wallet's password. */
  private async ensureMemberNumber(): Promise<void> {
    if (!this.memberNumber) await this.getMemNo();
    if (!this.memberNumber) throw undefined;
  }

  /** Loads the shipping methods. The server sends none if nothing has to be shipped. */
  private async getShippingMethods(): Promise<void> {
    this.shippingModel.set(await this.common.ask(this.orderService.getShippingMethods(), 'r'));
  }

  private async getPaymentMethods(): Promise<void> {
    const request = this.orderService.getPaymentMethods(OrderType.Individual);
    this.paymentModel.set(await this.common.ask(request, 'r'));
  }

  /** Saves the chosen methods on the server. The order itself is placed on the next page. */
  private async placeOrder(): Promise<void> {
    const { common, orderService } = this;
    try {
      if (isPaidFromWallet(this.paymentChoice())) await this.unlockWallet();
      if (this.shippingMethods().length) {
        await common.askByStatus(orderService.SelectShippingMethod(this.shippingChoice()), byResponseStatus);
      }
      const payment = orderService.SelectPaymentMethod(this.paymentChoice(), this.usesRewardPoints());
      await common.askByStatus(payment, byResponseStatus);
      if (!this.isInFront()) return;
      const state = { checkoutRawData: this.checkoutRawData() };
      await this.navigation.navigateForward('/payment-information', { state });
    } catch (failure) {
      if (this.isInFront()) common.showFailure(failure, { firstListNames: ['LoginError', 'server_error'] });
    }
  }

  private checkoutRawData(): CheckoutRawData {
    return {
      ...this.state()?.checkoutRawData,
      txtAccHolder: this.memberNumber,
      customerId: this.values.customerId,
      PaymentMethodSystemName: this.paymentChoice(),
      ...(this.requiredDetails() === 'cheque' && chequeOf(this.details().value())),
    };
  }

  /** Checks the wallet's password, if it has one. The server then accepts the wallet for the next order. */
  private async unlockWallet(): Promise<void> {
    if (this.requiredDetails() === 'password') await this.ensureMemberNumber();
    const password = this.details.password().value();
    const request = this.orderService.getEWalletPasswordSatus(this.memberNumber, password);
    await this.common.askByStatus(request, (status) => status === LoginResult.Successful);
  }
}
