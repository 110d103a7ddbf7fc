/*
 * Shows the order once more and hands it over for placement when the customer confirms. The
 * constructor starts the loading through `GoodsOrderPlacement`, and the displayed values are
 * computed from the model signal of `GoodsOrder`. Both services are provided by the page itself,
 * so each opened page has its own instances and shares them with its child components. The
 * cheque's details come in the navigation state and are merged into the model only on
 * confirmation.
 */
import { Component, computed, inject } from '@angular/core';
import { addIcons } from 'ionicons';
import { arrowForward } from 'ionicons/icons';
import { IONIC } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import { ChangedTermsComponent } from '../../../components/widgets/agreement/changed-terms.component.ts';
import { EmptyCartComponent } from '../../../components/widgets/empty-cart/empty-cart.component.ts';
import { OrderSummaryComponent } from '../../../components/widgets/order-summary/order-summary.component.ts';
import type { ChequeDetails, GoodsCheckoutModel } from '../../../records/food-order.ts';
import { PurchaseSender } from '../../../services/purchases/purchase-sender.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { Loading } from '../../../utility/lists/loading.ts';
import { navigationState } from '../../../utility/pages/navigation-state.ts';
import { CheckoutStepsComponent } from '../checkout-steps.component.ts';
import { finalSummary } from '../goods-summary.ts';
import { CheckoutAddressComponent } from './checkout-address.component.ts';
import { GoodsOrder } from './goods-order.ts';
import { GoodsOrderPlacement } from './goods-placement.ts';

addIcons({ arrowForward });

/** The last step of the general shop's checkout: shows the order, with the button that places it. */
@Component({
  selector: 'app-payment-information',
  templateUrl: './payment-information.page.html',
  // On wide screens, the addresses are below the products and beside the costs.
  styles: `
    @media (min-width: 1024px) {
      .split {
        row-gap: var(--s3);
      }
      .side {
        grid-area: 1 / 2 / span 2;
      }
    }
  `,
  imports: [
    ChangedTermsComponent,
    CheckoutAddressComponent,
    CheckoutStepsComponent,
    EmptyCartComponent,
    IONIC,
    OrderSummaryComponent,
    SHARED,
  ],
  providers: [GoodsOrder, GoodsOrderPlacement, PurchaseSender],
})
export class PaymentInformationPage {
  private readonly common = inject(CommonUtility);
  private readonly values = inject(AppVariables);
  protected readonly order = inject(GoodsOrder);
  protected readonly placement = inject(GoodsOrderPlacement);

  private readonly state = navigationState<{ checkoutRawData?: ChequeDetails }>();
  protected readonly loading = new Loading();
  protected readonly shoppingCartModel = this.order.model;
  protected readonly orderReview = computed(() => this.shoppingCartModel()?.OrderReviewData);
  /**
   * Nothing may read this before the model is there: the `!` only silences the compiler, and
   * reading `OrderTotals` of undefined would throw. As a computed value it isn't evaluated until
   * somebody reads it.
   */
  protected readonly summary = computed(() =>
    finalSummary(this.shoppingCartModel()!.OrderTotals, this.orderReview()?.ShippingMethod ?? null, (key) =>
      this.common.getLanguageResoureString(key),
    ),
  );

  constructor() {
    void this.getcheckoutOrderSummery();
  }

  protected getcheckoutOrderSummery(): Promise<void> {
    return this.loading.run(() => this.placement.load());
  }

  protected confirmMyOrder(model: GoodsCheckoutModel): void {
    // The state can carry more raw data than the cheque, so the four fields are picked by name.
    // Without a state all four are undefined.
    const { BankName, BranchName, ChequeDDNo, HChequeDDDate } = this.state()?.checkoutRawData ?? {};
    const cheque = { BankName, BranchName, ChequeDDNo, HChequeDDDate };
    // The order of the spreads matters: the cheque's fields replace those of the model, even when
    // they are undefined, and the current `customerId` wins over both.
    this.placement.place({ ...model, ...cheque, CustomerId: this.values.customerId });
  }
}
