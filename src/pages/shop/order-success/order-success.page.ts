/*
 * Thanks the customer for an order and soon moves on to the list of orders. What it shows comes
 * from the navigation state that `GoodsOrderPlacement` passes along, with each value written as
 * JSON. Without that state there is neither a number nor a timer, and the page stays open.
 */
import { Component, inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { IONIC } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import { ThanksComponent } from '../../../components/widgets/thanks/thanks.component.ts';
import { deviceStore } from '../../../platform/device-store.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { inFront } from '../../../utility/pages/in-front.ts';
import { navigationState } from '../../../utility/pages/navigation-state.ts';
import { orderThanks } from '../../../utility/texts/order-thanks.ts';

/** After this time, the list of orders opens automatically. */
const leaveAfterMs = 500;

/**
 * Undoes the `JSON.stringify` of the sender. A missing value stays undefined, because `JSON.parse`
 * would throw on it.
 */
const parseJson = <T>(text: string | undefined) => (text ? (JSON.parse(text) as T) : undefined);

@Component({
  selector: 'app-order-success',
  templateUrl: './order-success.page.html',
  imports: [IONIC, SHARED, ThanksComponent],
})
export class OrderSuccessPage {
  private readonly common = inject(CommonUtility);
  private readonly isInFront = inFront();
  private readonly navigation = inject(NavController);

  /**
   * Has to be declared before the two fields below, which read it while the page is being created.
   */
  private readonly state = navigationState<Partial<Record<'CustomOrderNumber' | 'OrderId' | 'OrderTotal', string>>>();
  protected readonly OrderTotal = parseJson<string>(this.state()?.OrderTotal);
  protected readonly orderSuccessMsg = this.state()
    ? orderThanks(this.common, parseJson<string>(this.state()?.CustomOrderNumber))
    : '0';
  protected readonly isGuest = !inject(AppVariables).isLoggedIn;

  constructor() {
    // An order id of 57 arrives as the text `57`, is parsed to a number and stored as text again.
    const id = parseJson<number>(this.state()?.OrderId);
    // This entry is deleted when the customer leaves the list of orders.
    if (id !== undefined) deviceStore.write('orderId', String(id));
    // Whether the page is in front is asked when the time is up, not now. A customer who has left
    // by then isn't pulled to the list of orders.
    if (this.state()) setTimeout(() => this.isInFront() && this.getOrderDetails(), leaveAfterMs);
  }

  protected home(): void {
    this.common.redirectToInitialScreen(true);
  }

  /** Opens the list of orders in place of this page, so that a step back doesn't return here. */
  protected getOrderDetails(): void {
    void this.navigation.navigateForward('/app/tabs/food-delivery-order-list', { replaceUrl: true });
  }
}
