/*
 * Takes a coupon through three steps: the popup offers the choice, CouponRequests sends it, and
 * PaymentChoices takes over the totals and the code. Choosing and removing share one guard from
 * PaymentChoices, so its isChanging signal is true while either is running. A refusal, a reply
 * without data and a failed request are all thrown to the catch of the same method, which shows
 * them.
 */
import { Component, inject } from '@angular/core';
import { addIcons } from 'ionicons';
import { close, pricetag } from 'ionicons/icons';
import { ModalPopupTypeEnum } from '../../../common/enums.ts';
import { findCurrencySymbol } from '../../../common/money.ts';
import type { AppliedDiscount, OfferedCoupon, OrderTotals } from '../../../records/food-order.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { inFront } from '../../../utility/pages/in-front.ts';
import { IONIC } from '../../kit.ts';
import { Popups } from '../../popups/popups.ts';
import { SHARED } from '../../shared.ts';
import { CouponRequests } from './coupon-requests.ts';
import { PaymentChoices } from './payment-choices.ts';

addIcons({ close, pricetag });

/**
 * Lets the customer choose or remove the coupon of a checkout. The server decides whether it can be used, and how much
 * it saves.
 */
@Component({
  selector: 'app-coupon-card',
  templateUrl: './coupon-card.component.html',
  imports: [IONIC, SHARED],
  host: { '[class.panel]': '!choices.couponApplied()' },
})
export class CouponCardComponent {
  private readonly common = inject(CommonUtility);
  private readonly couponRequests = inject(CouponRequests);
  private readonly isInFront = inFront();
  private readonly popups = inject(Popups);
  protected readonly choices = inject(PaymentChoices);
  protected readonly changingCoupon = this.choices.guardChange();

  protected selectCoupons(): void {
    void this.changingCoupon.run(async () => {
      const coupon = await this.popups.chooseCoupon(this.couponRequests.getOrderDetails());
      // The page can be left while the popup is open, and a coupon chosen by then is dropped.
      if (coupon && this.isInFront()) await this.submitDiscountCoupon(coupon);
    });
  }

  private async submitDiscountCoupon(coupon: OfferedCoupon): Promise<void> {
    const { common, couponRequests, popups } = this;
    try {
      const reply = await common.ask(couponRequests.apply(coupon));
      const box = common.readField(reply.r)?.DiscountBox;
      const totals = common.readField(reply.l);
      if (!box) throw undefined;
      const [applied] = box.AppliedDiscountsWithCodes;
      const [message] = box.Messages;
      // A reply without an applied discount is a refusal. Its first message goes to the catch
      // below as the failure to show.
      if (!applied) throw message;
      // Some servers leave the coupon's id and code out of the reply, so they are taken from the chosen coupon.
      const { CouponId: Id, Couponcode: CouponCode } = coupon;
      // The chosen coupon's id and code are spread last, so they win over those in the reply.
      // Waiting here puts reloaded amounts in place before the result popup opens.
      if (box.IsApplied) await this.applyTotals(totals, { ...applied, CouponCode, Id });
      const { Failure, Success } = ModalPopupTypeEnum;
      if (this.isInFront()) void popups.showCouponResult(box.IsApplied ? Success : Failure, message);
    } catch (failure) {
      if (this.isInFront()) common.showFailure(failure);
    }
  }

  /**
   * Shows the new amounts. If there are none, or if prices or the currency have changed meanwhile, everything is loaded
   * again.
   */
  private async applyTotals(totals: OrderTotals | undefined, coupon?: AppliedDiscount): Promise<void> {
    const { choices, couponRequests } = this;
    if (!totals) {
      choices.applyTotals(choices.orderTotal()!, coupon); // the amounts follow
      return couponRequests.reloadAmounts();
    }
    // These must be read before choices.applyTotals replaces them, or the comparisons below would
    // find no change.
    const { SubTotal, SubTotalAmount } = choices.orderTotal() ?? {};
    const newSymbol = findCurrencySymbol(totals.SubTotal || totals.OrderGrandTotal);
    const hasNewCurrency = newSymbol && newSymbol !== findCurrencySymbol(SubTotal);
    // SubTotalAmount is the value before the discount, so a coupon alone leaves it as it is: 500
    // and again 500 needs no reload, 500 and then 520 does. A missing value counts as unchanged.
    const hasNewPrices = totals.SubTotalAmount !== undefined && totals.SubTotalAmount !== SubTotalAmount;
    choices.applyTotals(totals, coupon);
    if (hasNewCurrency || hasNewPrices) await couponRequests.reloadAmounts();
  }

  protected removeDiscountCoupon(): void {
    void this.changingCoupon.run(async () => {
      const { common, couponRequests } = this;
      try {
        const { l, r } = await common.ask(couponRequests.remove());
        if (!r) throw common.getLanguageResoureString('Discount.not.removed');
        // Without a coupon argument, the code becomes null and the discount type 0. If the reply
        // and the checkout both lack totals, applyTotals reloads the amounts.
        await this.applyTotals(common.readField(l) ?? this.choices.originalTotals());
      } catch (failure) {
        common.showFailure(failure);
      }
    });
  }
}
