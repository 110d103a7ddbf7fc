/*
 * Looks up coupons, checks them against a purchase and describes them for the app. A code goes
 * through `find` and then `apply`, which stores the coupon in the cart if `checkPurchase` accepts
 * it. `currentCoupon` repeats that check whenever the coupon is read, because the cart may have
 * changed since. Coupons state their limits in dollars and their end in days after the server's
 * start, so both are converted before use.
 */
import { CalendarDay } from '../../../src/common/calendar-day.ts';
import { DeliveryMethod, DiscountType } from '../../../src/common/enums.ts';
import type { CouponcodeDetails } from '../../../src/records/food-order.ts';
import type { Coupon } from '../../data/vendors.ts';
import { Refusal } from '../../refusal.ts';
import type { Customer } from '../account/customers.ts';
import type { Clock } from '../clock.ts';
import { roundToCents, fromDollars, convertPrices, formatAmount } from '../money.ts';
import { selectedDeliveryMethod } from './cart-model.ts';
import type { Carts } from './food-carts.ts';
import type { FoodOrders } from './food-orders.ts';
import { cartAmounts } from './totals.ts';

const expiredText = ['{0} has ended.', '{0} ya ha caducado.', 'انتهت صلاحية {0}.'] as const;
const wrongShopText = ['{0} is for other shops.', '{0} es para otras tiendas.', '{0} مخصص لمتاجر أخرى.'] as const;
const deliveryOnlyText = [
  '{0} is for orders that we deliver.',
  '{0} es para pedidos a domicilio.',
  '{0} مخصص للطلبات التي نوصلها.',
] as const;
const pickupOnlyText = [
  '{0} is for orders that you pick up yourself.',
  '{0} es para pedidos que recoges tú.',
  '{0} مخصص للطلبات التي تستلمها بنفسك.',
] as const;
const firstOrderOnlyText = [
  '{0} is for your first order.',
  '{0} es para tu primer pedido.',
  '{0} مخصص لطلبك الأول.',
] as const;
const singleOrdersOnlyText = [
  '{0} is for single orders.',
  '{0} es para pedidos sueltos.',
  '{0} مخصص للطلبات المفردة.',
] as const;
const plansOnlyText = ['{0} is for meal plans.', '{0} es para planes de comidas.', '{0} مخصص لخطط الوجبات.'] as const;
const purchaseTooSmallText = [
  'Spend {1} more to use {0}.',
  'Gasta {1} más para usar {0}.',
  'أضف ما قيمته {1} لاستخدام {0}.',
] as const;

/** A purchase for which a coupon is checked. Its amounts are in `currency`. */
export interface Purchase {
  currency: number;
  /**
   * Without a vendor, a coupon that is limited to certain vendors is refused.
   */
  vendorId?: number;
  /**
   * The coupon's scope decides whether this or `grandTotal` has to reach the minimum.
   */
  subTotal: number;
  grandTotal: number;
  delivery: DeliveryMethod;
  isPlan?: boolean; // true for meal plans, which have coupons of their own
}

/** One object of this class has the coupons for food, another one those for the general shop. */
export class Coupons {
  private readonly clock: Clock;
  private readonly all: readonly Coupon[];
  private readonly carts: Carts;
  private readonly orders: FoodOrders;
  /**
   * The day from which `ends` counts. It is set once, so a coupon's last day stays the same as
   * long as this object exists.
   */
  private readonly serverStartDay: CalendarDay;

  constructor(all: readonly Coupon[], clock: Clock, carts: Carts, orders: FoodOrders) {
    this.all = all;
    this.clock = clock;
    this.carts = carts;
    this.orders = orders;
    this.serverStartDay = CalendarDay.fromDate(new Date(clock.now()));
  }

  find(code: string): Coupon | undefined {
    // ` save10 ` is found as `SAVE10`. The coupon's own code has to be in capitals, or it can't be
    // found.
    const typedCode = code.trim().toUpperCase();
    return this.all.find((coupon) => coupon.code === typedCode && !this.hasEnded(coupon));
  }

  /**
   * The coupons to show to a customer, also those that need a larger order. The general shop passes 0 as `vendorId` and
   * `method`, so it gets no coupons that are only for certain vendors or delivery methods.
   */
  availableFor(customer: Customer | undefined, vendorId: number, method: DeliveryMethod | 0, isPlan = false): Coupon[] {
    // A visitor who isn't logged in is looked up with the id 0.
    const isNewCustomer = !this.orders.ofCustomer(customer?.id ?? 0).length;
    // A rule that the coupon doesn't have is skipped: without `vendors`, for example, it is listed
    // for any vendor.
    return this.all.filter(
      (coupon) =>
        !this.hasEnded(coupon) &&
        !!coupon.subscription === isPlan &&
        (!coupon.firstOrder || isNewCustomer) &&
        (!coupon.vendors || coupon.vendors.includes(vendorId)) &&
        (!coupon.delivery || DeliveryMethod[coupon.delivery] === method),
    );
  }

  /**
   * Replaces an earlier coupon, as a cart holds one at a time. If the check throws, the earlier
   * one stays.
   */
  apply(customer: Customer, coupon: Coupon): void {
    this.checkCart(customer, coupon);
    this.carts.ofCustomer(customer.id).coupon = coupon;
  }

  removeFromCart(customer: Customer): void {
    this.carts.ofCustomer(customer.id).coupon = undefined;
  }

  /** The coupon of the cart. A coupon that can't be used for this cart any more is removed from it. */
  currentCoupon(customer: Customer | undefined): Coupon | undefined {
    const cart = this.carts.ofCustomer(customer?.id);
    if (!customer || !cart.coupon) return undefined;
    try {
      this.checkCart(customer, cart.coupon);
    } catch (refusal) {
      // Only a refusal means that the coupon doesn't fit. Other errors are passed on, so that a
      // defect doesn't quietly cost the customer the coupon.
      if (!(refusal instanceof Refusal)) throw refusal;
      // The removal lasts: if the cart reaches the minimum again later, the coupon has to be
      // applied anew.
      cart.coupon = undefined;
    }
    return cart.coupon;
  }

  private checkCart(customer: Customer, coupon: Coupon): void {
    const cart = this.carts.ofCustomer(customer.id);
    const { currency, grandTotal, subTotal } = cartAmounts(cart, customer.currency);
    // Undefined for an empty cart.
    const vendorId = cart.lines[0]?.dish.vendor.id;
    this.checkPurchase(
      customer,
      { currency, vendorId, subTotal, grandTotal, delivery: selectedDeliveryMethod(cart) },
      coupon,
    );
  }

  /**
   * The first broken rule decides the message. The minimum comes last, so customers are asked to
   * spend more only if the coupon would otherwise fit.
   */
  checkPurchase({ id }: Customer, purchase: Purchase, coupon: Coupon): void {
    const { code, delivery, minimum = 0, refused, vendors } = coupon;
    const { currency, grandTotal, isPlan = false, subTotal, vendorId } = purchase;
    const amount = coupon.scope === 'AssignedToOrderSubTotal' ? subTotal : grandTotal;
    // With a minimum of 20 and an amount of 14.50 in dollars, 5.50 is missing. Rounding removes
    // tiny remainders of the subtraction, which could otherwise refuse a purchase that just
    // reaches the minimum.
    const missingAmount = roundToCents(fromDollars(minimum, currency) - amount);
    if (refused) throw new Refusal(refused);
    if (this.hasEnded(coupon)) throw new Refusal(expiredText, [code]);
    // The message names the kind of purchase that the coupon is meant for, so it is the opposite
    // of the present one.
    if (!!coupon.subscription !== isPlan) throw new Refusal(isPlan ? singleOrdersOnlyText : plansOnlyText, [code]);
    if (vendors && !vendors.includes(vendorId ?? 0)) throw new Refusal(wrongShopText, [code]);
    if (coupon.firstOrder && this.orders.ofCustomer(id).length) throw new Refusal(firstOrderOnlyText, [code]);
    if (delivery && DeliveryMethod[delivery] !== purchase.delivery) {
      throw new Refusal(delivery === 'TakeAway' ? pickupOnlyText : deliveryOnlyText, [code]);
    }
    if (missingAmount > 0) throw new Refusal(purchaseTooSmallText, [code, formatAmount(missingAmount, currency)]);
  }

  private hasEnded({ ends }: Coupon): boolean {
    // The last day still counts: with a start on the 10th and `ends` of 3, the coupon works
    // through the 13th and has ended on the 14th. Without `ends` it doesn't expire.
    return ends !== undefined && this.serverStartDay.plus(ends) < CalendarDay.fromDate(new Date(this.clock.now()));
  }

  details(coupon: Coupon, currency = 1): CouponcodeDetails {
    const { cap, minimum, percent, scope } = coupon;
    // The minimum goes into just one of the two fields below, depending on the scope; the other
    // stays null.
    const minimumAmount = minimum ? fromDollars(minimum, currency) : null;
    // Compared with `undefined` because 0 is a valid value: the coupon then ends on the day of the
    // server's start.
    const lastDay = coupon.ends === undefined ? undefined : this.serverStartDay.plus(coupon.ends);
    return {
      CouponId: coupon.id,
      Couponcode: coupon.code,
      Name: convertPrices(coupon.name, currency),
      DiscountTypeId: DiscountType[scope],
      DeliveryMethodId: coupon.delivery ? DeliveryMethod[coupon.delivery] : 0,
      UsePercentage: !!percent,
      DiscountPercentage: percent ?? 0,
      MaximumDiscountAmount: cap ? fromDollars(cap, currency) : null,
      EndDate: lastDay ? String(lastDay) : null,
      MinOrderSubTotal: scope === 'AssignedToOrderSubTotal' ? minimumAmount : null,
      MinOrderTotal: scope === 'AssignedToOrderTotal' ? minimumAmount : null,
    };
  }
}
