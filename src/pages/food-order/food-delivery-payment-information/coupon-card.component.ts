import { Component, inject, input } from '@angular/core';
import { addIcons } from 'ionicons';
import { close, pricetag } from 'ionicons/icons';
import { firstValueFrom } from 'rxjs';
import { KIT } from '../../../components/kit.ts';
import { Popups } from '../../../components/popups.ts';
import { SHARED } from '../../../components/shared.ts';
import type { OfferedCoupon } from '../../../records/food-order.ts';
import { OrderService } from '../../../services/order.service.ts';
import { Busy } from '../../../utility/busy.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { DiscountType, ModalPopupTypeEnum, OrderType } from '../../../utility/enums.ts';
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
      if (coupon) await this.submitDiscountCoupon(coupon);
    });
  }

  private async submitDiscountCoupon({ Couponcode, DiscountTypeId }: OfferedCoupon): Promise<void> {
    const { checkout, common } = this;
    const { OrderTotalAmount, SubTotalAmount } = checkout.orderTotal()!;
    const amounts =
      DiscountTypeId === DiscountType.AssignedToOrderSubTotal ? [SubTotalAmount, 0] : [0, OrderTotalAmount];
    const charges = checkout.shoppingCartModel()!.DeliveryCharges;
    const { Individual } = OrderType;
    try {
      const reply = await firstValueFrom(
        this.orderService.applyFoodDeliveryDiscountCoupon(Couponcode, amounts[0], amounts[1], charges, Individual, {
          cid: 0,
          h: 0,
          g: 0,
        }),
      );
      const box = common.open(reply.r)?.DiscountBox;
      const totals = common.open(reply.l);
      const refusal = reply.e || reply.ErrorMessage;
      if (refusal || !box) return common.showErrorToast(refusal || common.failureText(undefined));
      const [applied] = box.AppliedDiscountsWithCodes ?? [];
      const [message] = box.Messages ?? [];
      if (!applied) return common.showErrorToast(message || common.failureText(undefined));
      if (box.IsApplied && totals) checkout.takeTotals(totals, applied);
      const { Failure, Success } = ModalPopupTypeEnum;
      void this.popups.showCouponResult(box.IsApplied ? Success : Failure, message);
    } catch (failure) {
      common.showFailure(failure);
    }
  }

  protected removeDiscountCoupon(): void {
    void this.changing.run(async () => {
      const { checkout, common } = this;
      const charges = checkout.shoppingCartModel()!.DeliveryCharges;
      try {
        const { e, l, r } = await firstValueFrom(
          this.orderService.RemoveAllFoodDeliveryDiscountCoupons(charges, OrderType.Individual, 1),
        );
        const totals = r ? common.open(l) : undefined;
        if (totals && !e) checkout.takeTotals(totals);
        else common.showErrorToast(e || common.getLanguageResoureString('Discount.not.removed'));
      } catch (failure) {
        common.showFailure(failure);
      }
    });
  }
}
