import { Injectable, inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { ApiResultStatus } from '../../common/enums.ts';
import { Popups } from '../../components/popups/popups.ts';
import { FoodCartService } from '../../services/cart/food-cart.service.ts';
import { DeliveryPlace } from '../../services/place/delivery-place.service.ts';
import { OrderService } from '../../services/server/order.service.ts';
import { AppVariables } from '../../utility/app-variables.ts';
import { CommonUtility } from '../../utility/common-utility.ts';
import { inFront } from '../../utility/pages/in-front.ts';
import { failureHandler } from '../../utility/pages/failure-handler.ts';
import { Stack } from '../../utility/pages/stack.ts';

/** What the customer can change to keep the cart. */
export type Change = 'place' | 'shop type';

const { Success, VendorFarAway } = ApiResultStatus;

const changeKeys = { place: 'common.changelocation', 'shop type': 'admin.common.change' };

/** A cart that can't be ordered for the chosen place or shop type: either the cart goes, or the choice changes. */
@Injectable()
export class CartQuestion {
  private readonly common = inject(CommonUtility);
  private readonly foodCart = inject(FoodCartService);
  private readonly isInFront = inFront();
  private readonly navigation = inject(NavController);
  private readonly orderService = inject(OrderService);
  private readonly place = inject(DeliveryPlace);
  private readonly popups = inject(Popups);
  private readonly refuse = failureHandler();
  private readonly stack = inject(Stack);
  private readonly values = inject(AppVariables);

  /** Both answers lead to the first screen, a step back to none. `isStuck`: the page that asks shows nothing yet. */
  async clearCartFromAddress(message: string, change: Change, isStuck = false): Promise<void> {
    if (!this.isInFront()) return;
    const answer = await this.foodCart.askAboutClearing(message, changeKeys[change]);
    if (!this.isInFront()) return;
    if (answer === 'cancel') await this.locatePlace(change, isStuck);
    else if (answer !== 'clear') await this.stay(isStuck);
    else if (await this.clearCartApi(isStuck)) this.leave(isStuck);
  }

  /** Something in the cart can't be ordered any more: the cart goes, or the customer takes that out in the menu. */
  async clearCartOrOpenMenu(message: string, vendorId: number): Promise<void> {
    if (!this.isInFront()) return;
    const answer = await this.foodCart.askAboutClearing(message, 'admin.common.change');
    if (!this.isInFront()) return;
    if (answer === 'clear') {
      if (await this.clearCartApi(true)) this.leave(true);
      return;
    }
    await this.stay(true);
    if (answer === 'cancel') await this.openMenu(vendorId);
  }

  async openMenu(vendorId: number): Promise<void> {
    const state = { Id: JSON.stringify(vendorId), fromFavouritePage: true };
    await this.navigation.navigateForward('/food-delivery-vendor-details', { state });
  }

  private leave(isStuck: boolean): void {
    if (this.isInFront()) this.common.redirectToInitialScreen(isStuck);
  }

  /** On the page that asks, unless it has nothing to show. */
  private async stay(isStuck: boolean): Promise<void> {
    if (isStuck) await this.stack.goBack();
  }

  /**
   * Whether the vendor brings the order to the chosen place. If that is too far, the customer decides what gives way.
   * False for whoever has left the page meanwhile.
   */
  async isInReach(): Promise<boolean> {
    const { common } = this;
    const place = this.place.address();
    const request = this.orderService.VerifyAddress({
      CustomerLatitude: place?.Latitude ?? 0,
      CustomerLongitude: place?.Longitude ?? 0,
      SelectedAddressId: place?.Id ?? 0,
    });
    const isKnown = (status: number) => status === Success || status === VendorFarAway;
    const { e, Status } = await common.askByStatus(request, isKnown);
    if (Number(Status) === Success) return this.isInFront();
    await this.clearCartFromAddress(common.failureText(e), 'place');
    return false;
  }

  /** True when the cart is empty; otherwise the customer has read why not. */
  async clearCartApi(isStuck = false): Promise<boolean> {
    try {
      await this.foodCart.clear();
      return true;
    } catch (failure) {
      await this.refuse(failure, isStuck);
      return false;
    }
  }

  /** The customer chooses another place or shop type; what follows from it opens. */
  async locatePlace(change: Change, isStuck = false): Promise<void> {
    await (change === 'place' ? this.popups.chooseAddress() : this.popups.chooseShopType('payment-info'));
    if (this.values.isLogin) this.leave(isStuck);
  }
}
