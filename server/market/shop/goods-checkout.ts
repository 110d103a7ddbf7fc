/*
 * Leads a customer through the checkout of the general shop. The choices of addresses, shipping
 * and payment are stored in the goods cart, and `placeOrder` later reads them from there. It makes
 * a fresh quote, compares it with what the page has shown, checks the payment and only then lets
 * `place` change stock, wallet, points and cart. The wallet is checked both when it is chosen and
 * when the order is placed, as balance, cart and limits can change in between.
 */
import { DeliveryMethod } from '../../../src/common/enums.ts';
import { Refusal } from '../../refusal.ts';
import { fillPlaceholders, nameIn, type LanguageId } from '../../texts.ts';
import type { Customer } from '../account/customers.ts';
import { checkAvailable } from '../food-order/add-to-cart.ts';
import { toOrderLine } from '../food-order/cart-model.ts';
import {
  addressAsText,
  cartAsText,
  walletLockedText,
  emptyCartText,
  noAddressText,
  noPaymentMethodText,
} from '../food-order/checkout.ts';
import { countUnits } from '../food-order/food-carts.ts';
import type { Cheque, FoodOrder, OrderDraft } from '../food-order/food-orders.ts';
import {
  cheque as chequeMethod,
  goodsMethods,
  isFromWallet,
  findPaymentMethod,
} from '../food-order/payment-methods.ts';
import type { SavedAddress } from '../location/address-book.ts';
import type { Market } from '../market.ts';
import { fromDollars, toDollars, formatAmount } from '../money.ts';
import { refuseIfChanged, type CheckoutFacts } from '../checkout-changes.ts';
import { purchaseRemark } from './goods-orders.ts';
import { makeGoodsQuote, offeredShippingMethods, type GoodsQuote } from './goods-quote.ts';

const unknownShippingMethodText = [
  'Choose how we should send your order.',
  'Elige cómo enviamos tu pedido.',
  'اختر طريقة إرسال طلبك.',
] as const;
const incompleteChequeText = [
  'Fill in the details of your cheque.',
  'Rellena los datos del cheque.',
  'أدخل بيانات الشيك.',
] as const;
/** The message if an order is too expensive or too cheap to be paid from the wallet. The operator sets these limits. */
const walletNotAllowedText = [
  'You can’t pay for this order from your wallet. Choose another way to pay.',
  'No puedes pagar este pedido con tu monedero. Elige otra forma de pagar.',
  'لا يمكنك دفع هذا الطلب من محفظتك. اختر طريقة دفع أخرى.',
] as const;
/**
 * {0} is the available balance and {1} the amount to pay, both in the customer's currency.
 */
const walletTooSmallText = [
  'Your wallet has {0} to spend, and this order costs {1}. Choose another way to pay.',
  'Tu monedero tiene {0} disponibles y este pedido cuesta {1}. Elige otra forma de pagar.',
  'المتاح في محفظتك {0}، وهذا الطلب يكلف {1}. اختر طريقة دفع أخرى.',
] as const;

/** What the customer sends when placing the order. Everything else is read from the cart on the server. */
export interface GoodsCheckoutInput {
  /**
   * Checked and stored only if the cart's payment method is the cheque; ignored otherwise.
   */
  cheque: Cheque;
  /** The values that the checkout page has shown. If one of them has changed, the order is refused. */
  seen: CheckoutFacts;
}

/**
 * Has no state of its own besides the market: whatever has to last from one step to the next is in
 * the cart.
 */
export class GoodsCheckout {
  private readonly market: Market;

  constructor(market: Market) {
    this.market = market;
  }

  // ---- the customer's choices

  chooseAddresses(customer: Customer, billingId: unknown, shippingId: unknown): void {
    const { goodsCarts, addressBook } = this.market;
    this.checkCart(customer);
    // Undefined, '' and 'abc' become NaN or 0 and are refused here, before the address book is
    // asked; '12' passes.
    if (!Number(billingId) || !Number(shippingId)) throw new Refusal(noAddressText);
    const [billing, shipping] = [billingId, shippingId].map((id) => addressBook.find(customer, id).Id);
    // Both addresses are stored together after both lookups, so a lookup that throws leaves the
    // earlier choice as it was.
    Object.assign(goodsCarts.ofCustomer(customer.id), { billingId: billing, addressId: shipping, isInCheckout: true });
  }

  chooseShipping(customer: Customer, systemName: string | undefined): void {
    const { foodCarts } = this.market;
    const method = offeredShippingMethods().find(({ system }) => system === systemName);
    if (!method) throw new Refusal(unknownShippingMethodText);
    const cart = this.market.goodsCarts.ofCustomer(customer.id);
    // A food order can have a shipping method, too.
    if (!cart.lines.length && !foodCarts.ofCustomer(customer.id).lines.length) throw new Refusal(emptyCartText);
    // The method is stored in the goods cart even if only the food cart has products.
    cart.shippingMethod = method.system;
  }

  choosePayment(customer: Customer, name: string | undefined, usesPoints: boolean): string {
    const cart = this.market.goodsCarts.ofCustomer(customer.id);
    const method = findPaymentMethod(name, goodsMethods);
    if (!method) throw new Refusal(noPaymentMethodText);
    // Has to be set before the quote is made: the quote gets only the market and the customer, so
    // it can learn of this choice only from the cart.
    cart.usesPoints = usesPoints;
    // If the wallet is refused, the exception leaves the previously chosen payment method in the
    // cart.
    if (isFromWallet(method)) this.checkWallet(customer, makeGoodsQuote(this.market, customer));
    cart.paymentMethod = method.name;
    return method.shortName;
  }

  /** The chosen addresses. One is missing if it hasn't been chosen, or if it was deleted afterwards. */
  addresses(customer: Customer): Partial<Record<'billing' | 'shipping', SavedAddress>> {
    const { addressId, billingId } = this.market.goodsCarts.ofCustomer(customer.id);
    // An id that was never chosen is undefined and matches no address, so the result is undefined,
    // just as for a deleted address.
    const find = (id: number | undefined) => this.market.addressBook.ofCustomer(customer).find(({ Id }) => Id === id);
    return { billing: find(billingId), shipping: find(addressId) };
  }

  /**
   * For the steps that can't go on without both addresses. An address can be deleted after it was
   * chosen, so having an id in the cart isn't enough.
   */
  private requireAddresses(customer: Customer): Record<'billing' | 'shipping', SavedAddress> {
    const { billing, shipping } = this.addresses(customer);
    if (!billing || !shipping) throw new Refusal(noAddressText);
    return { billing, shipping };
  }

  // ---- the order

  /** Refuses if the cart can't be ordered as it is: if it is empty, or if one of its products is sold out. */
  checkCart({ id }: Customer): void {
    const { catalogue, goodsCarts } = this.market;
    const { lines } = goodsCarts.ofCustomer(id);
    if (!lines.length) throw new Refusal(emptyCartText);
    for (const { dish } of lines) {
      // Several lines can have the same product, so their units are added up.
      checkAvailable(dish, catalogue.unitsLeft(dish.id), countUnits(goodsCarts.linesOfDish(id, dish.id)));
    }
  }

  /** If paying from the wallet needs a password, it must have been entered in the login with this `loginToken`. */
  placeOrder(
    customer: Customer,
    loginToken: string,
    language: LanguageId,
    { cheque, seen }: GoodsCheckoutInput,
  ): FoodOrder {
    // Comes first because the later steps need at least one line: `makeDraft` reads the vendor
    // from `lines[0]`.
    this.checkCart(customer);
    const quote = makeGoodsQuote(this.market, customer);
    // Runs before the payment check, so that a customer whose total has risen hears about the
    // change and not about a wallet that is suddenly too small.
    refuseIfChanged(seen, this.currentFacts(customer, quote, language));
    this.checkPayment(customer, loginToken, quote, cheque);
    // There is no `await` between the checks and the changes, so no other request can alter the
    // cart or the balance in between.
    return this.place(customer, quote, cheque);
  }

  /** Places the order and empties the cart, so that a request that is sent twice can't order twice. */
  private place(customer: Customer, quote: GoodsQuote, cheque: Cheque): FoodOrder {
    const { catalogue, goodsCarts, goodsOrders, rewardPoints, walletPasswords, wallets } = this.market;
    const { id } = customer;
    // The draft reads the cart, so it has to be made before the cart is cleared. It can still
    // refuse if an address is missing, but nothing has been changed by then.
    const order = goodsOrders.place(this.makeDraft(customer, quote, cheque));
    for (const { dishId, quantity } of order.lines) catalogue.reduceStock(dishId, quantity);
    const remark = fillPlaceholders(purchaseRemark, order.id);
    const walletDollars = wallets.toWalletDollars(customer, order.payment.fromWallet);
    // The order records the same dollar amount that the wallet pays in the next step, so the two
    // can't differ by a second conversion.
    order.payment.walletDollars = walletDollars;
    wallets.pay(id, walletDollars, remark);
    walletPasswords.lockPayment(id);
    // Used points are booked as a negative amount: 120 used points add -120. Earned points are
    // only noted in the order here, not credited.
    rewardPoints.addPoints(id, -quote.usedPoints, remark);
    goodsCarts.clear(id);
    return order;
  }

  private makeDraft(customer: Customer, quote: GoodsQuote, cheque: Cheque): OrderDraft {
    const { coupon, lines, paymentMethod: method } = this.market.goodsCarts.ofCustomer(customer.id);
    const { billing, shipping } = this.requireAddresses(customer);
    const { amounts, earnedPoints, fromPoints, toPay, usedPoints } = quote;
    // If 40 is to be paid from the wallet, `isPaid` is true and `fromWallet` is 40. With a cheque
    // they are false and 0. If nothing is left to pay, the order counts as paid with any method.
    const isPaidFromWallet = isFromWallet(findPaymentMethod(method, goodsMethods));
    // The addresses are copied, so replacing a field in the address book later doesn't change the
    // order. `vendorId` is just the vendor of the first line; `sellers` names each vendor once.
    return {
      customerId: customer.id,
      vendorId: lines[0].dish.vendor.id,
      lines: lines.map((line) => toOrderLine(line, customer.currency)),
      amounts,
      delivery: DeliveryMethod.HomeDelivery,
      address: { ...shipping },
      payment: {
        method: method!,
        isPaid: !toPay || isPaidFromWallet,
        fromWallet: isPaidFromWallet ? toPay : 0,
        fromPoints,
        fromCashback: 0,
        lapsedCashback: 0,
        earnedCashback: 0,
      },
      coupon: coupon?.code,
      goods: {
        billing: { ...billing },
        sellers: [...new Set(lines.map(({ dish }) => dish.vendor.name))],
        shippingMethod: quote.method.system,
        usedPoints,
        earnedPoints,
        cheque: method === chequeMethod.name ? cheque : undefined,
      },
    };
  }

  /**
   * Amounts are compared as formatted text, so a difference that the customer couldn't see on the
   * page doesn't count as a change.
   */
  private currentFacts(customer: Customer, quote: GoodsQuote, language: LanguageId): CheckoutFacts {
    const { coupon, lines, paymentMethod } = this.market.goodsCarts.ofCustomer(customer.id);
    const { billing, shipping } = this.requireAddresses(customer);
    const { amounts, method, toPay, usedPoints } = quote;
    return {
      cart: cartAsText(lines),
      prices: formatAmount(amounts.subTotal, customer.currency),
      delivery: `${nameIn(method, language)}, ${formatAmount(amounts.shipping, customer.currency)}`,
      address: [billing, shipping].map(addressAsText).join(),
      coupon: coupon?.code ?? '',
      toPay: formatAmount(toPay, customer.currency),
      payment: paymentMethod,
      points: usedPoints,
    };
  }

  private checkPayment(customer: Customer, loginToken: string, quote: GoodsQuote, cheque: Cheque): void {
    const { goodsCarts, walletPasswords } = this.market;
    // Looked up again from the stored name, because the cart may have no payment method yet.
    const method = findPaymentMethod(goodsCarts.ofCustomer(customer.id).paymentMethod, goodsMethods);
    if (!method) throw new Refusal(noPaymentMethodText);
    if (method === chequeMethod && !Object.values(cheque).every(Boolean)) throw new Refusal(incompleteChequeText);
    // The other methods need neither a balance nor the wallet password.
    if (!isFromWallet(method)) return;
    this.checkWallet(customer, quote);
    if (!walletPasswords.canPay(customer.id, loginToken)) throw new Refusal(walletLockedText);
  }

  private checkWallet({ currency, id }: Customer, { amounts, toPay }: GoodsQuote): void {
    const { settings, wallets } = this.market;
    const { maxPerOrder, minSubTotal } = settings.wallet;
    const balance = fromDollars(wallets.availableDollars(id), currency);
    // A balance that equals the amount is enough: 50 pays for 50. This check comes before the
    // operator's limits, so an order that fails both gets the message with the amounts.
    if (toPay > balance)
      throw new Refusal(walletTooSmallText, [formatAmount(balance, currency), formatAmount(toPay, currency)]);
    // A limit of 0 is falsy and becomes Infinity, so no amount exceeds it.
    const maxFromWallet = fromDollars(maxPerOrder, currency) || Infinity;
    // The discount is taken off first: with a minimum of 20 dollars, a sub-total worth 30 with a
    // discount of 12 counts as 18 and is too small. Shipping plays no part here, unlike in
    // `toPay`.
    const isTooSmall = toDollars(amounts.subTotal - amounts.subTotalDiscount, currency) < minSubTotal;
    if (toPay > maxFromWallet || isTooSmall) throw new Refusal(walletNotAllowedText);
  }
}
