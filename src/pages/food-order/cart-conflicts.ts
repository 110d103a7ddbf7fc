import { Injectable, inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { ApiResultStatus } from '../../common/enums.ts';
import { Popups } from '../../components/popups/popups.ts';
import { FoodCartService } from '../../services/cart/food-cart.service.ts';
import type { CustomerAddress } from '../../records/location.ts';
import { DeliveryPlace } from '../../services/place/delivery-place.service.ts';
import { OrderService } from '../../services/server/order.service.ts';
import { AppVariables } from '../../utility/app-variables.ts';
import { CommonUtility } from '../../utility/common-utility.ts';
import { inFront } from '../../utility/pages/in-front.ts';
import { failureHandler } from '../../utility/pages/failure-handler.ts';
import { Stack } from '../../utility/pages/stack.ts';

/** What the customer can change instead of clearing the cart. */
export type ChangeableChoice = 'place' | 'shop type';

const { Success, VendorFarAway } = ApiResultStatus;

const buttonLabels = { place: 'common.changelocation', 'shop type': 'admin.common.change' };

/**
 * Asks the customer what to do if the cart can't be ordered: clear it, or change what prevents the order, such as the
 * chosen place.
 */
@Injectable()
export class CartConflicts {
  private readonly common = inject(CommonUtility);
  private readonly foodCart = inject(FoodCartService);
  private readonly isInFront = inFront();
  private readonly navigation = inject(NavController);
  private readonly orderService = inject(OrderService);
  private readonly place = inject(DeliveryPlace);
  private readonly popups = inject(Popups);
  private readonly handleFailure = failureHandler();
  private readonly stack = inject(Stack);
  private readonly values = inject(AppVariables);

  /**
   * Asks whether to clear the cart. The answer "cancel" keeps the cart, and the customer changes the place or shop type
   * instead. Then the first screen opens. Without an answer, the page closes if it is still empty (`isPageEmpty`).
   */
  async clearCartFromAddress(message: string, change: ChangeableChoice, isPageEmpty = false): Promise<void> {
    if (!this.isInFront()) return;
    const answer = await this.foodCart.askAboutClearing(message, buttonLabels[change]);
    if (!this.isInFront()) return;
    if (answer === 'cancel') await this.locatePlace(change, isPageEmpty);
    else if (answer !== 'clear') await this.goBackIfEmpty(isPageEmpty);
    else if (await this.clearCartApi(isPageEmpty)) this.openFirstScreen(isPageEmpty);
  }

  /**
   * Asks whether to clear the cart, because something in it can't be ordered any more. The answer "cancel" keeps the
   * cart and opens the vendor's menu, where the customer can choose other dishes.
   */
  async clearCartOrOpenMenu(message: string, vendorId: number): Promise<void> {
    if (!this.isInFront()) return;
    const answer = await this.foodCart.askAboutClearing(message, 'admin.common.change');
    if (!this.isInFront()) return;
    if (answer === 'clear') {
      if (await this.clearCartApi(true)) this.openFirstScreen(true);
      return;
    }
    await this.goBackIfEmpty(true);
    if (answer === 'cancel') await this.openMenu(vendorId);
  }

  async openMenu(vendorId: number): Promise<void> {
    const state = { Id: JSON.stringify(vendorId), fromFavouritePage: true }; // "back" then returns to the previous page
    await this.navigation.navigateForward('/food-delivery-vendor-details', { state });
  }

  private openFirstScreen(isPageEmpty: boolean): void {
    if (this.isInFront()) this.common.redirectToInitialScreen(isPageEmpty);
  }

  private async goBackIfEmpty(isPageEmpty: boolean): Promise<void> {
    if (isPageEmpty) await this.stack.goBack();
  }

  /**
   * Checks whether the vendor delivers to a place: the chosen one, or the address that the page shows. If it is too far
   * away, asks the customer whether to clear the cart or choose another place. Returns true if it is near enough and the
   * customer is still on the page.
   */
  async canDeliver(
    place: Pick<Partial<CustomerAddress>, 'Id' | 'Latitude' | 'Longitude'> | undefined = this.place.address(),
  ): Promise<boolean> {
    const { common } = this;
    const request = this.orderService.VerifyAddress({
      CustomerLatitude: Number(place?.Latitude ?? 0),
      CustomerLongitude: Number(place?.Longitude ?? 0),
      SelectedAddressId: place?.Id ?? 0,
    });
    const isKnown = (status: number) => status === Success || status === VendorFarAway;
    const { e, Status } = await common.askByStatus(request, isKnown);
    if (Number(Status) === Success) return this.isInFront();
    await this.clearCartFromAddress(common.failureText(e), 'place');
    return false;
  }

  /** Clears the cart. If that fails, shows the reason and returns false. */
  async clearCartApi(isPageEmpty = false): Promise<boolean> {
    try {
      await this.foodCart.clear();
      return true;
    } catch (failure) {
      await this.handleFailure(failure, isPageEmpty);
      return false;
    }
  }

  /** Lets the customer choose another place or shop type. Then opens the first screen, unless the login has ended. */
  async locatePlace(change: ChangeableChoice, isPageEmpty = false): Promise<void> {
    await (change === 'place' ? this.popups.chooseAddress() : this.popups.chooseShopType('payment-info'));
    if (this.values.isLogin) this.openFirstScreen(isPageEmpty);
  }
}
