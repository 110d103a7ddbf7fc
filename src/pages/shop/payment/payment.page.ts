/*
 * Lets the customer choose shipping and payment, collects the details for the chosen method and
 * passes everything on to the next page. `PaymentOptions` holds the offers and choices, and the
 * form's rules depend on them. Submitting runs `placeOrder`: it checks the choices, unlocks a
 * wallet, saves on the server, keeps cheque entries in the draft and then navigates with the raw
 * data as state. After a refusal, the cart and the options are loaded again to show what is still
 * possible.
 */
import { Component, computed, inject, viewChild } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { addIcons } from 'ionicons';
import { arrowForward, calendarOutline } from 'ionicons/icons';
import { firstValueFrom } from 'rxjs';
import { LoginResult } from '../../../common/enums.ts';
import { amountText, withAmount } from '../../../common/money.ts';
import { FormDirective } from '../../../components/form/form.directive.ts';
import { IONIC } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import { ChangedTermsComponent } from '../../../components/widgets/agreement/changed-terms.component.ts';
import { PaymentMethodComponent } from '../../../components/widgets/payment/payment-method.component.ts';
import { TermsLinkDirective } from '../../../components/widgets/payment/terms-link.directive.ts';
import type { CheckoutRawData } from '../../../records/food-order.ts';
import { Carts } from '../../../services/cart/carts.ts';
import { OrderService } from '../../../services/server/order.service.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { hasReason } from '../../../utility/asking/failures.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { Loading } from '../../../utility/lists/loading.ts';
import { inFront } from '../../../utility/pages/in-front.ts';
import { scrollBehavior } from '../../../utility/pages/motion.ts';
import { navigationState } from '../../../utility/pages/navigation-state.ts';
import { redirectIfMissing } from '../../../utility/pages/redirect-if-missing.ts';
import { reloadOnReturn } from '../../../utility/pages/reload-on-return.ts';
import { Stack } from '../../../utility/pages/stack.ts';
import { withCount } from '../../../utility/texts/with-count.ts';
import { CheckoutStepsComponent } from '../checkout-steps.component.ts';
import { GoodsDraft } from '../goods-draft.ts';
import {
  requiredDetailsOf,
  cashNoteLabel,
  chequeEntries,
  isPaidFromWallet,
  isPaidInCash,
  paymentForm,
  toChequeDetails,
} from './payment-form.ts';
import { PaymentOptions, shippingText } from './payment-options.ts';

addIcons({ arrowForward, calendarOutline });

/** The second step of the general shop's checkout: the methods of shipping and payment. */
@Component({
  selector: 'app-payment',
  templateUrl: './payment.page.html',
  imports: [ChangedTermsComponent, CheckoutStepsComponent, IONIC, PaymentMethodComponent, SHARED, TermsLinkDirective],
  providers: [PaymentOptions],
})
export class PaymentPage {
  private readonly cart = inject(Carts).goods;
  private readonly common = inject(CommonUtility);
  private readonly draft = inject(GoodsDraft);
  private readonly isInFront = inFront();
  private readonly navigation = inject(NavController);
  private readonly orderService = inject(OrderService);
  private readonly stack = inject(Stack);
  private readonly values = inject(AppVariables);

  private readonly state = navigationState<{ checkoutRawData?: CheckoutRawData; orderTotal?: string }>();
  protected readonly loading = new Loading();

  protected readonly options = inject(PaymentOptions);
  protected readonly skipsPaymentChoice = computed(
    () => !!this.state()?.checkoutRawData?.BypassPaymentMethodSelectionIfOnlyOne,
  );
  /**
   * Empty as soon as the customer's choices differ from those the total was calculated with. Going
   * back to the former choices brings the total back.
   */
  protected readonly orderTotal = computed(() =>
    this.options.isCartTotalValid() ? this.state()?.orderTotal || '0' : '',
  );
  protected readonly rewardText = computed(() => {
    const { DisplayRewardPoints, RewardPointsAmount, RewardPointsBalance } = this.options.paymentModel() ?? {};
    if (!DisplayRewardPoints) return '';
    const text = this.common.getLanguageResoureString('checkout.userewardpoints');
    // The total's text also tells `amountText` the currency. If no total was passed, the general
    // currency symbol takes its place.
    const currencySource = this.state()?.orderTotal || this.values.currencySymbol;
    const amount = amountText(RewardPointsAmount, currencySource);
    return withAmount(withCount(text, RewardPointsBalance ?? 0), amount);
  });

  protected readonly requiredDetails = computed(() =>
    requiredDetailsOf(this.options.paymentChoice() ?? '', this.options.hasWalletPassword()),
  );
  protected readonly paysCash = computed(() => isPaidInCash(this.options.paymentChoice() ?? ''));
  /**
   * When the page skips the payment choice, the form requires no details, whatever the method is.
   * The draft's cheque is read once, here, so later changes to the draft don't reach the form.
   */
  protected readonly details = paymentForm(
    () => (this.skipsPaymentChoice() ? 'nothing' : this.requiredDetails()),
    () => this.placeOrder(),
    this.draft.entries().cheque,
  );
  /**
   * Empty until `getMemNo` has succeeded, which `ensureMemberNumber` relies on to know whether it
   * has to ask again.
   */
  private memberNumber = '';

  protected readonly formDirective = viewChild(FormDirective);
  protected readonly cashNoteLabel = cashNoteLabel;
  protected readonly shippingText = shippingText;

  readonly ionViewWillEnter = reloadOnReturn(() => this.load());

  constructor() {
    redirectIfMissing(() => this.state()?.checkoutRawData, '/shopping-cart');
    // Without a navigation state there is no checkout to show, so nothing is requested.
    if (this.state()) void this.load();
  }

  protected load(): Promise<void> {
    return this.loading.refresh(async () => {
      // Started before the options so that both load at the same time. The `catch` is attached at
      // once: a missing number must not keep the page from showing, and `ensureMemberNumber` tries
      // again when the number is needed.
      const loadingMemberNumber = this.getMemNo().catch(() => undefined);
      await this.options.load();
      await loadingMemberNumber;
    });
  }

  private async getMemNo(): Promise<void> {
    if (this.values.isLoggedIn) this.memberNumber = await firstValueFrom(this.orderService.getMemNo());
  }

  /** Loads the member number if that has failed before. The number is sent with the wallet's password. */
  private async ensureMemberNumber(): Promise<void> {
    if (!this.memberNumber) await this.getMemNo();
    // Ends up in the `catch` of `placeOrder`, so neither the password check nor the saving takes
    // place. This is reached when the customer isn't logged in or the server's answer is empty.
    if (!this.memberNumber) throw undefined;
  }

  /** Saves the chosen methods on the server. The order itself is placed on the next page. */
  private async placeOrder(): Promise<void> {
    const { common, options } = this;
    // Only an empty choice stops the order, as it means that the customer has to choose again. An
    // undefined choice means that no options were loaded, and passes.
    if (options.shippingChoice() === '') return this.askFor('shipping', 'Checkout.SelectShippingMethod');
    if (options.paymentChoice() === '') return this.askFor('payment', 'admin.purchaseorder.selectpaymentmethod');
    // Accepted before the first `await`, while the customer still sees these terms. The returned
    // function is asked after the wallet's check, and if it says no, nothing is saved.
    const isStillShown = options.agreement.accept();
    try {
      // Comes before the saving, so a wrong password leaves the choices on the server unchanged.
      if (isPaidFromWallet(options.paymentChoice() ?? '')) await this.unlockWallet();
      if (!isStillShown()) return;
      await options.save();
      // The customer can leave while the choices are being saved. Navigating then would pull them
      // away from the page they went to.
      if (!this.isInFront()) return;
      // Only the cheque's entries are kept for a later visit. The password and the code stay in
      // the form.
      if (this.requiredDetails() === 'cheque') this.draft.keep({ cheque: chequeEntries(this.details().value()) });
      const state = { checkoutRawData: this.checkoutRawData() };
      await this.navigation.navigateForward('/payment-information', { state });
    } catch (failure) {
      if (!this.isInFront()) return;
      common.showFailure(failure, { firstListNames: ['LoginError', 'server_error'] });
      // A failure with a reason can mean that the offer has changed, so the page is brought up to
      // date after the message.
      if (hasReason(failure)) await this.showWhatIsLeft();
    }
  }

  /** Asks for a choice, and shows where it is made. `headingId` is the id of the heading above the options. */
  private askFor(headingId: string, label: string): void {
    this.common.showErrorToast(this.common.getLanguageResoureString(label));
    const heading = this.formDirective()?.element.querySelector(`#${headingId}`);
    heading?.scrollIntoView({ block: 'center', behavior: scrollBehavior() });
  }

  /** After a refusal: shows what is still offered, or the cart if an order on another device has emptied it. */
  private async showWhatIsLeft(): Promise<void> {
    // Both outcomes are turned into a boolean, so a failed request isn't mistaken for an empty
    // cart. Loaded with 0 units, the customer goes back to the cart. With 2 units, or after a
    // failure, the options load again.
    const isCartLoaded = await this.cart.load().then(
      () => true,
      () => false,
    );
    const isCartEmpty = isCartLoaded && !this.cart.unitCount();
    if (!isCartEmpty) await this.load();
    else if (this.isInFront()) await this.stack.goBackTo('/shopping-cart', 2);
  }

  /**
   * Later entries win: the page's own values replace those from the state. If the method isn't a
   * cheque, the last spread gets `false`, which adds nothing.
   */
  private checkoutRawData(): CheckoutRawData {
    return {
      ...this.state()?.checkoutRawData,
      txtAccHolder: this.memberNumber,
      customerId: this.values.customerId,
      PaymentMethodSystemName: this.options.paymentChoice(),
      ...(this.requiredDetails() === 'cheque' && toChequeDetails(this.details().value())),
    };
  }

  /** Checks the wallet's password, if it has one. The server then accepts the wallet for the next order. */
  private async unlockWallet(): Promise<void> {
    // The number is insisted on only together with a password. A wallet without one is still sent
    // to the server, with whatever number is there.
    if (this.requiredDetails() === 'password') await this.ensureMemberNumber();
    const password = this.details.password().value();
    const request = this.orderService.getEWalletPasswordSatus(this.memberNumber, password);
    await this.common.askByStatus(request, (status) => status === LoginResult.Successful);
  }
}
