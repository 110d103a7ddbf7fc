import { randomUUID } from 'node:crypto';
import { DeliveryMethod } from '../../../src/common/enums.ts';
import type { Coupon } from '../../data/vendors.ts';
import { Refusal } from '../../refusal.ts';
import { fillPlaceholders, escapeHtml } from '../../texts.ts';
import type { Customer } from '../account/customers.ts';
import { addressAsText, noPaymentMethodText, walletTooSmallText } from '../food-order/checkout.ts';
import { online, findPaymentMethod, wallet } from '../food-order/payment-methods.ts';
import type { Market } from '../market.ts';
import { roundToCents, fromDollars } from '../money.ts';
import { refuseIfChanged, type CheckoutFacts } from '../checkout-changes.ts';
import { placedSubscription } from './placed-subscription.ts';
import { makePlan, type PlanChoice, type CheckedPlan } from './make-plan.ts';
import { planPrice, type PlanPrice } from './price.ts';
import type { Subscription } from './subscriptions.ts';

/** A meal plan whose days and price were shown to the customer. It can be ordered only once. */
export interface PlanQuote {
  id: string;
  customerId: number;
  choice: PlanChoice;
  /** The address and the days that the customer has seen. */
  shownFacts: CheckoutFacts;
  subscription?: Subscription;
}

export interface PlanCheckoutInput {
  quoteId: string;
  paymentMethod: string;
  usesWallet: boolean;
  walletPassword: string;
  /** The values that the checkout page has shown. If one of them has changed, the order is refused. */
  seen: CheckoutFacts;
}

interface PricedPlan extends CheckedPlan {
  price: PlanPrice;
  coupon?: Coupon;
  fromWallet: number;
  toPay: number;
}

const noCurrentQuoteText = [
  'This plan is no longer open. Go back and review it again.',
  'Este plan ya no está abierto. Vuelve atrás y revísalo de nuevo.',
  'لم تعد هذه الخطة مفتوحة. ارجع وراجعها من جديد.',
] as const;
const alreadySubscribedText = [
  'You have started this plan already.',
  'Ya empezaste este plan.',
  'لقد بدأت هذه الخطة من قبل.',
] as const;
const couponSavesNothingText = [
  '{0} saves nothing on this plan.',
  '{0} no ahorra nada en este plan.',
  'لا توفّر {0} شيئًا في هذه الخطة.',
] as const;
const paymentRemark = ['Meal plan {0}: {1}', 'Plan de comidas {0}: {1}', 'خطة الوجبات {0}: {1}'] as const;

const planFacts = ({ address, days }: CheckedPlan): CheckoutFacts => ({
  address: addressAsText(address),
  days: days.join(),
});

export class PlanCheckout {
  private readonly market: Market;
  /** Newest first. */
  private readonly quotes: PlanQuote[] = [];
  /**
   * Ids of customers who are looking at a quote. The server has to remember them, because the request for available
   * coupons doesn't say whether it is for a meal plan or for a cart.
   */
  private readonly reviewingCustomerIds = new Set<number>();

  constructor(market: Market) {
    this.market = market;
  }

  createQuote(customer: Customer, choice: PlanChoice): PlanQuote {
    const shownFacts = planFacts(makePlan(this.market, customer, choice));
    const quote = { id: randomUUID(), customerId: customer.id, choice, shownFacts };
    this.quotes.unshift(quote);
    this.reviewingCustomerIds.add(customer.id);
    return quote;
  }

  /** The quote that the customer is looking at. Refuses if there is none, or if it has already been ordered. */
  currentQuote({ id }: Customer): PlanQuote {
    const newest = this.quotes.find(({ customerId }) => customerId === id);
    if (!newest || newest.subscription) throw new Refusal(noCurrentQuoteText);
    return newest;
  }

  isReviewing({ id }: Customer): boolean {
    return this.reviewingCustomerIds.has(id);
  }

  /** Called when the plan has been ordered, or when the customer opens the checkout of the food cart instead. */
  stopReviewing(customerId: number | undefined): void {
    this.reviewingCustomerIds.delete(customerId ?? 0);
  }

  /** The plan of a quote with its current price. Refuses if something in it isn't available any more. */
  priceOf(customer: Customer, { choice }: PlanQuote, coupon?: Coupon, usesWallet = false): PricedPlan {
    const { settings, wallets } = this.market;
    const { currency, id } = customer;
    const checkedPlan = makePlan(this.market, customer, choice);
    const size = { isTrial: choice.isTrial, deliveries: checkedPlan.days.length, quantity: checkedPlan.quantity };
    const price = planPrice(checkedPlan.offer, size, currency, coupon);
    const payable = roundToCents(price.grandTotal - price.orderTotalDiscount);
    const maxFromWallet = fromDollars(settings.wallet.maxPerOrder, currency) || Infinity;
    const fromWallet = usesWallet
      ? Math.min(fromDollars(wallets.availableDollars(id), currency), payable, maxFromWallet)
      : 0;
    return { ...checkedPlan, price, coupon, fromWallet, toPay: roundToCents(payable - fromWallet) };
  }

  checkCoupon(customer: Customer, quote: PlanQuote, coupon: Coupon): void {
    const { offer, price, toPay } = this.priceOf(customer, quote);
    const purchase = { ...price, vendorId: offer.dish.vendor.id, delivery: DeliveryMethod.HomeDelivery, isPlan: true };
    this.market.coupons.checkPurchase(customer, purchase, coupon);
    if (this.priceOf(customer, quote, coupon).toPay >= toPay) throw new Refusal(couponSavesNothingText, [coupon.code]);
  }

  /** The coupons to show for the current quote. Coupons that don't reduce its price are left out. */
  usableCoupons(customer: Customer): Coupon[] {
    const quote = this.currentQuote(customer);
    const { offer, toPay } = this.priceOf(customer, quote);
    const available = this.market.coupons.availableFor(
      customer,
      offer.dish.vendor.id,
      DeliveryMethod.HomeDelivery,
      true,
    );
    return available.filter((coupon) => this.priceOf(customer, quote, coupon).toPay < toPay);
  }

  // ---- placing the order

  /**
   * Creates the subscription and returns it. If something has to be paid online, it returns the token of the payment
   * page instead, and the subscription is created after the payment. If the plan has already been ordered, it returns
   * the existing subscription.
   */
  placeOrder(
    customer: Customer,
    loginToken: string,
    input: PlanCheckoutInput,
  ): Subscription | { paymentToken: string } {
    const quote = this.quotes.find(({ customerId, id }) => customerId === customer.id && id === input.quoteId);
    if (!quote) throw new Refusal(noCurrentQuoteText);
    if (quote.subscription) return quote.subscription;
    const { price, toPay: amount } = this.checkOrder(customer, quote, input);
    const { payments, walletPasswords } = this.market;
    if (input.usesWallet) walletPasswords.unlockPayment(customer.id, loginToken, input.walletPassword);
    if (!amount || input.paymentMethod !== online.name) return this.place(customer, quote, input, !amount);
    const completeOrder = (isPaid: boolean) => {
      if (quote.subscription) throw new Refusal(alreadySubscribedText); // ordered while the payment page was open
      const placed = placedSubscription(this.market, this.place(customer, quote, input, isPaid), customer.language);
      const { EndDate, Id, InvoiceNo, StartDate, StatusId, SubscriptionTypeId } = placed;
      return ['', '', Id, InvoiceNo, StartDate, StatusId, SubscriptionTypeId, EndDate].map(String);
    };
    const { currency } = price;
    const { language } = customer;
    return {
      paymentToken: payments.begin({ customerId: customer.id, amount, currency, language, complete: completeOrder }),
    };
  }

  /** Refuses if something has changed since the customer saw it, or if the payment method can't be used. */
  private checkOrder(
    customer: Customer,
    quote: PlanQuote,
    { paymentMethod: name, seen, usesWallet }: PlanCheckoutInput,
  ): PricedPlan {
    const pricedPlan = this.priceOf(
      customer,
      quote,
      this.usableCoupon(customer, quote, String(seen.coupon ?? '')),
      usesWallet,
    );
    const { coupon, fromWallet, toPay } = pricedPlan;
    refuseIfChanged(
      { ...seen, ...quote.shownFacts },
      { ...planFacts(pricedPlan), coupon: coupon?.code ?? '', toPay, fromWallet },
    );
    const method = findPaymentMethod(name);
    if (!method) throw new Refusal(noPaymentMethodText);
    if (method === wallet && toPay) throw new Refusal(walletTooSmallText);
    return pricedPlan;
  }

  private usableCoupon(customer: Customer, quote: PlanQuote, code: string): Coupon | undefined {
    const coupon = this.market.coupons.find(code);
    try {
      if (coupon) this.checkCoupon(customer, quote, coupon);
      return coupon;
    } catch (refusal) {
      if (refusal instanceof Refusal) return undefined;
      throw refusal;
    }
  }

  /** Creates the subscription, or returns it if the plan has already been ordered. */
  private place(customer: Customer, quote: PlanQuote, input: PlanCheckoutInput, isPaid: boolean): Subscription {
    if (quote.subscription) return quote.subscription;
    const { subscriptions, walletPasswords, wallets } = this.market;
    const pricedPlan = this.checkOrder(customer, quote, input);
    const { address, coupon, fromWallet, offer, plan, price, quantity, slot, tenure, toPay } = pricedPlan;
    const { currency, delivery, deposit, grandTotal, orderTotalDiscount, packaging, subTotal, tax, unitPrice } = price;
    const walletDollars = wallets.toWalletDollars(customer, fromWallet);
    const subscription = subscriptions.place({
      customerId: customer.id,
      dish: offer.dish,
      isTrial: quote.choice.isTrial,
      plan,
      slotId: slot.id,
      tenureId: tenure.id,
      quantity,
      address: { ...address },
      amounts: {
        currency,
        unitPrice,
        subTotal,
        discount: roundToCents(price.subTotalDiscount + orderTotalDiscount),
        tax,
        delivery,
        packaging,
        deposit,
        total: roundToCents(grandTotal - orderTotalDiscount),
      },
      payment: { method: toPay || !fromWallet ? input.paymentMethod : wallet.name, isPaid, fromWallet, walletDollars },
      coupon: coupon?.code,
    });
    quote.subscription = subscription;
    this.stopReviewing(customer.id);
    const remark = fillPlaceholders(paymentRemark, subscription.id, escapeHtml(offer.dish.name));
    wallets.pay(customer.id, walletDollars, remark);
    walletPasswords.lockPayment(customer.id);
    return subscription;
  }
}
