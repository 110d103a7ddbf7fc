import { Injectable, inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { Popups } from '../../components/popups/popups.ts';
import { DeliveryPlace } from '../../services/place/delivery-place.service.ts';
import { OrderService } from '../../services/server/order.service.ts';
import { hasReason } from '../../utility/asking/failures.ts';
import { AppVariables } from '../../utility/app-variables.ts';
import { CommonUtility } from '../../utility/common-utility.ts';
import { failureHandler } from '../../utility/pages/failure-handler.ts';
import { inFront } from '../../utility/pages/in-front.ts';
import { CartConflicts } from './cart-conflicts.ts';

/** Selects the customer's chosen address for the order in the cart. */
@Injectable()
export class CartAddress {
  private readonly common = inject(CommonUtility);
  private readonly conflicts = inject(CartConflicts);
  private readonly handleFailure = failureHandler();
  private readonly isInFront = inFront();
  private readonly navigation = inject(NavController);
  private readonly orderService = inject(OrderService);
  private readonly place = inject(DeliveryPlace);
  private readonly popups = inject(Popups);
  private readonly values = inject(AppVariables);

  /**
   * Selects the address on the server, and checks that the vendor delivers there. If the server refuses the address, for
   * example because it was deleted on another device, the customer can choose or add another one. Returns whether the
   * order can continue.
   */
  async select(orderTotal: string | null | undefined): Promise<boolean> {
    const { common, orderService } = this;
    const Id = this.place.address()?.Id ?? 0;
    try {
      const reply = await common.ask(
        orderService.saveFoodDeliveryCheckoutAddress(Id, Id, true, orderTotal ?? undefined),
      );
      if (reply.ResponseStatus === undefined) throw undefined; // an empty reply says nothing
      if (!reply.ResponseStatus) {
        if (this.isInFront()) await this.navigation.navigateForward('/sign-in');
        return false;
      }
      await common.ask(orderService.getFooDeliveryBillingAddress(this.values.customerId));
      return await this.conflicts.canDeliver();
    } catch (failure) {
      return this.replaceRefused(failure, orderTotal);
    }
  }

  /** Lets the customer choose another address if the server has refused the current one, and selects it. */
  async replaceRefused(failure: unknown, orderTotal: string | null | undefined): Promise<boolean> {
    if (!hasReason(failure) || !this.isInFront()) {
      await this.handleFailure(failure);
      return false;
    }
    this.common.showFailure(failure);
    return !!(await this.popups.chooseAddress()) && this.isInFront() && this.select(orderTotal);
  }
}
