/*
 * Lets the customer pick a coupon in a popup or remove the current one, and hands the totals that
 * the server returns to the checkout. Both ways run through the same `changing` and end in `take`,
 * which also starts a reload if the currency is another one. The card keeps no amounts itself: it
 * reads totals, delivery charges and used cashback from `Checkout` when a request is made. The
 * cart and its totals must therefore be loaded before a coupon is sent.
 */
import { Component, inject, input } from '@angular/core';
import { addIcons } from 'ionicons';
import { close, pricetag } from 'ionicons/icons';
import { KIT } from '../../../components/kit.ts';
import { Popups } from '../../../components/popups.ts';
import { SHARED } from '../../../components/shared.ts';
import type { AppliedDiscount, OfferedCoupon, OrderTotals } from '../../../records/food-order.ts';
import { OrderService } from '../../../services/order.service.ts';
import { Busy } from '../../../utility/busy.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { DiscountType, ModalPopupTypeEnum, OrderType } from '../../../utility/enums.ts';
import { symbolOf } from '../../../utility/money.ts';
import { CheckoutLoader } from './checkout-loader.ts';
import { Checkout } from './checkout.ts';

addIcons({ close, pricetag });

/** The one coupon that an order may have. The server decides whether it fits and what it saves. */
@Component({
  selector: 'app-coupon-card',
  templateUrl: './coupon-card.component.html',
  imports: [KIT, SHARED],
  host: { '[class.panel]': '!checkout.couponApplied()' },
})
export class CouponCardComponent {
  readonly deliveryMethodId = input<string>();

  private readonly common = inject(CommonUtility);
  private readonly loader = inject(CheckoutLoader);
  private readonly orderService = inject(OrderService);
  private readonly popups = inject(Popups);
  protected readonly checkout = inject(Checkout);
  protected readonly changing = new Busy();

  protected selectCoupons(): void {
    void this.changing.run(async () => {
      const { checkout } = this;
      const coupon = await this.popups.chooseCoupon({
        deliveryMethodId: this.deliveryMethodId(),
        vendorId: checkout.shoppingCartModel()?.VendorId,
        orderTotal: checkout.orderTotal(),
        cashBackUsedAmount: checkout.payment()?.cashbackUsed,
      });
      // Without a choice from the popup nothing is sent, and the order stays as it is.
      if (coupon) await this.submitDiscountCoupon(coupon);
    });
  }

  private async submitDiscountCoupon({ Couponcode, DiscountTypeId }: OfferedCoupon): Promise<void> {
    const { checkout, common } = this;
    const { OrderTotalAmount, SubTotalAmount } = checkout.orderTotal()!;
    // One of the two amounts is filled and the other is 0. With a subtotal of 200 and a total of
    // 230, a subtotal coupon sends 200 and 0; a coupon of another type sends 0 and 230.
    const amounts =
      DiscountTypeId === DiscountType.AssignedToOrderSubTotal ? [SubTotalAmount, 0] : [0, OrderTotalAmount];
    const charges = checkout.shoppingCartModel()!.DeliveryCharges;
    const { Individual } = OrderType;
    try {
      const reply = await common.ask(
        this.orderService.applyFoodDeliveryDiscountCoupon(Couponcode, amounts[0], amounts[1], charges, Individual, {
          cid: 0,
          h: 0,
          g: 0,
        }),
      );
      const box = common.open(reply.r)?.DiscountBox;
      const totals = common.open(reply.l);
      // Goes to the catch below without a text, because without a discount box there is no server
      // message to show.
      if (!box) throw undefined;
      const [applied] = box.AppliedDiscountsWithCodes;
      const [message] = box.Messages;
      // Without an applied discount, the first server message becomes the failure that the
      // customer sees.
      if (!applied) throw message;
      // A refused coupon must not touch the amounts on the page; the popup below then shows the
      // failure with the server's message.
      if (box.IsApplied && totals) this.take(totals, applied);
      const { Failure, Success } = ModalPopupTypeEnum;
      void this.popups.showCouponResult(box.IsApplied ? Success : Failure, message);
    } catch (failure) {
      common.showFailure(failure);
    }
  }

  /** Another device may have changed the currency: then every amount has to come anew. */
  private take(totals: OrderTotals, coupon?: AppliedDiscount): void {
    const { checkout, loader } = this;
    // Compared before the new totals are taken, while the checkout still holds the earlier ones.
    const isSameCurrency = symbolOf(totals.SubTotal) === symbolOf(checkout.orderTotal()?.SubTotal);
    checkout.takeTotals(totals, coupon);
    if (!isSameCurrency) void loader.refresh();
  }

  protected removeDiscountCoupon(): void {
    void this.changing.run(async () => {
      const { checkout, common } = this;
      const charges = checkout.shoppingCartModel()!.DeliveryCharges;
      try {
        const request = this.orderService.RemoveAllFoodDeliveryDiscountCoupons(charges, OrderType.Individual, 1);
        const { l, r } = await common.ask(request);
        // When removing, the totals come in `l`, and `r` decides whether they are opened at all.
        // If no totals result, the removal counts as failed and the amounts stay.
        const totals = r ? common.open(l) : undefined;
        if (!totals) throw common.getLanguageResoureString('Discount.not.removed');
        this.take(totals);
      } catch (failure) {
        common.showFailure(failure);
      }
    });
  }
}
