/*
 * Turns a customer's food cart into an order. A request is compared with the cart as it is now,
 * then checked for stock, minimum, distance, time, document and payment; the first failing check
 * throws a `Refusal`. `prepareOrder` does this and returns a draft with its quote, and `place`
 * then makes the lasting changes to orders, stock, wallet and cart. With online payment the
 * preparation runs twice, before the payment page opens and again when the payment completes,
 * because the cart may change in between.
 */
import { DeliveryMethod } from '../../../src/common/enums.ts';
import { orderRules } from '../../data/shop-types.ts';
import type { Vendor } from '../../data/vendors.ts';
import { Refusal } from '../../refusal.ts';
import { fillPlaceholders, escapeHtml, sameInAllLanguages } from '../../texts.ts';
import type { Customer } from '../account/customers.ts';
import { distance } from '../location/distance.ts';
import type { SavedAddress } from '../location/address-book.ts';
import type { Market } from '../market.ts';
import { toDollars } from '../money.ts';
import { refuseIfChanged, type CheckoutFacts } from '../checkout-changes.ts';
import { selectedDeliveryMethod, toOrderLine } from './cart-model.ts';
import type { FoodCart } from './food-carts.ts';
import type { FoodOrder, OrderDraft } from './food-orders.ts';
import { minimumOrderRefusal } from './minimum-order.ts';
import { online, findPaymentMethod, wallet } from './payment-methods.ts';
import { makeQuote, type Quote } from './quote.ts';
import { findFreeSlot } from './slots.ts';

/** What the app sends when the customer orders. Everything else is read from the cart on the server. */
export interface CheckoutChoices {
  paymentMethod: string;
  usesWallet: boolean;
  /** Written as "2027-01-31". */
  deliveryDay: string;
  /** Start and end of the delivery window: "18:00-19:00". */
  deliveryWindow: string;
  note: string;
  documentPath: string;
  /** The values that the checkout page has shown. If one of them has changed, the order is refused. */
  seen: CheckoutFacts;
}

/** The content of a cart as text, to see whether it has changed. */
export const cartAsText = (items: readonly { id: number; quantity: number }[]) =>
  items.map(({ id, quantity }) => `${id}×${quantity}`).join();

/** An address as text, to see whether it has changed: customers can edit it on another device. */
export const addressAsText = ({ Address1, Address2, City, Id, PhoneNumber, ZipPostalCode }: SavedAddress) =>
  [Id, Address1, Address2, City, ZipPostalCode, PhoneNumber].join('|');

export const noAddressText = [
  'Choose one of your saved addresses first.',
  'Elige primero una de tus direcciones guardadas.',
  'اختر أولًا أحد عناوينك المحفوظة.',
] as const;
export const emptyCartText = [
  'Your cart is empty. If you have just ordered, you’ll find it among your orders.',
  'Tu carrito está vacío. Si acabas de pedir, lo encontrarás entre tus pedidos.',
  'سلتك فارغة. إذا طلبت للتو فستجد طلبك ضمن طلباتك.',
] as const;
/**
 * `{0}` is the vendor's name.
 */
export const tooFarText = [
  '{0} doesn’t deliver to this address. Clear your cart, or choose another address.',
  '{0} no llega a esta dirección. Vacía tu carrito o elige otra dirección.',
  '{0} لا يوصل إلى هذا العنوان. أفرغ سلتك أو اختر عنوانًا آخر.',
] as const;
/**
 * `{0}` is the name of the first dish in the cart that can't be ordered.
 */
const notAvailableText = [
  '{0} can’t be ordered any more.',
  '{0} ya no se puede pedir.',
  'لم يعد من الممكن طلب {0}.',
] as const;
const timeNotFreeText = [
  'That time is no longer free.',
  'Esa hora ya no está libre.',
  'لم يعد هذا الوقت متاحًا.',
] as const;
const noDocumentText = [
  'Upload the document that this shop needs.',
  'Sube el documento que pide esta tienda.',
  'ارفع المستند الذي يطلبه هذا المتجر.',
] as const;
export const noPaymentMethodText = ['Choose how to pay.', 'Elige cómo pagar.', 'اختر طريقة الدفع.'] as const;
export const walletTooSmallText = [
  'Your wallet doesn’t cover this order. Choose another way to pay the rest.',
  'Tu monedero no cubre este pedido. Elige otra forma de pagar el resto.',
  'رصيد محفظتك لا يغطي هذا الطلب. اختر طريقة أخرى لدفع الباقي.',
] as const;
export const walletLockedText = [
  'Type your wallet password first.',
  'Escribe primero la contraseña de tu monedero.',
  'أدخل أولًا كلمة مرور محفظتك.',
] as const;
/**
 * `{0}` is the order's id and `{1}` the vendor's name, already escaped.
 */
const paymentRemark = ['Order {0} from {1}', 'Pedido {0} de {1}', 'الطلب {0} من {1}'] as const;
/**
 * Longer notes are cut, not refused. `slice` counts UTF-16 units, so an emoji uses up two or more.
 */
const maxNoteLetters = 500;

/**
 * Distances need only the coordinates, so any object with these two fields will do, not just a
 * saved address.
 */
type Place = Pick<SavedAddress, 'Latitude' | 'Longitude'>;

/**
 * Both points are given as latitude, then longitude. The result is in kilometres, the unit of the
 * vendor's radius.
 */
export const distanceToVendor = ({ position }: Vendor, { Latitude, Longitude }: Place) =>
  distance([Latitude, Longitude], position);
/**
 * The border belongs to the area: with a radius of 5, an address at exactly 5 km still gets
 * deliveries.
 */
export const deliversTo = (vendor: Vendor, place: Place) => distanceToVendor(vendor, place) <= vendor.deliveryRadiusKm;

export class Checkout {
  private readonly market: Market;

  constructor(market: Market) {
    this.market = market;
  }

  /**
   * Throws if the cart has no address chosen, so callers can rely on getting one.
   */
  address(customer: Customer): SavedAddress {
    const { addressId } = this.market.foodCarts.ofCustomer(customer.id);
    if (!addressId) throw new Refusal(noAddressText);
    return this.market.addressBook.find(customer, addressId);
  }

  /** Returns a refusal if the vendor is closed, or if a dish is no longer offered or has too few units left. */
  findObstacle({ lines }: FoodCart): Refusal | undefined {
    // A cart has dishes of one vendor, so the first line speaks for the whole cart. An empty cart
    // yields no obstacle here; `prepareOrder` refuses it earlier.
    const closedMessage = lines[0]?.dish.vendor.closed;
    if (closedMessage) return new Refusal(sameInAllLanguages(closedMessage));
    // Only an explicit `false` blocks a dish; a missing flag counts as available. With 2 units
    // left, a line of 3 is an obstacle and a line of 2 is not.
    const unavailableLine = lines.find(
      ({ dish, quantity }) =>
        dish.published === false || dish.buyable === false || this.market.catalogue.unitsLeft(dish.id) < quantity,
    );
    return unavailableLine && new Refusal(notAvailableText, [unavailableLine.dish.name]);
  }

  /**
   * Places the order. If the customer pays online, returns the token of the payment page instead. The order is then
   * placed when the payment is done or pending.
   */
  placeOrder(customer: Customer, loginToken: string, choices: CheckoutChoices): FoodOrder | { paymentToken: string } {
    const { draft, quote } = this.prepareOrder(customer, loginToken, choices);
    // If wallet or cashback cover everything, there is nothing to collect, so the order is placed
    // at once even if online payment was chosen.
    if (!quote.toPay || choices.paymentMethod !== online.name) return this.place(customer, draft, quote);
    const { amounts, toPay: amount } = quote;
    // Runs when the payment is done or pending. It prepares the order afresh instead of using the
    // draft from above, which may be outdated by then.
    const placeAfterPayment = (isPaid: boolean) => {
      // The expected price is now the amount sent to the payment page. If the cart costs something
      // else by then, the order is refused rather than placed at another price.
      const current = this.prepareOrder(customer, loginToken, { ...choices, seen: { ...choices.seen, toPay: amount } });
      // The fresh draft counts as unpaid as long as its quote has something to pay, so the
      // payment's result has to be written in before placing.
      current.draft.payment.isPaid = isPaid;
      return [String(this.place(customer, current.draft, current.quote).id)];
    };
    const { currency } = amounts;
    const { language } = customer;
    return {
      paymentToken: this.market.payments.begin({
        customerId: customer.id,
        amount,
        currency,
        language,
        complete: placeAfterPayment,
      }),
    };
  }

  /** Places the order and empties the cart, so that a request that is sent twice can't order twice. */
  private place(customer: Customer, draft: OrderDraft, { endsCashbackCycle, fromWallet }: Quote): FoodOrder {
    const { cashback, catalogue, foodCarts, foodOrders, walletPasswords, wallets } = this.market;
    // The order comes first because the wallet's remark needs its id. Nothing here may refuse any
    // more: the checks are done in `prepareOrder`.
    const order = foodOrders.place(draft);
    for (const { dishId, quantity } of draft.lines) catalogue.reduceStock(dishId, quantity);
    const vendor = escapeHtml(catalogue.vendor(draft.vendorId)!.name);
    // `fromWallet` is in the order's currency, while the wallet counts in dollars. The order keeps
    // the same dollar figure that is taken from the wallet, so the two agree.
    const walletDollars = wallets.toWalletDollars(customer, fromWallet);
    order.payment.walletDollars = walletDollars;
    wallets.pay(customer.id, walletDollars, fillPlaceholders(paymentRemark, order.id, vendor));
    // Unlocking the wallet is good for one order. The next one that uses it has to pass `canPay`
    // again.
    walletPasswords.lockPayment(customer.id);
    if (endsCashbackCycle) cashback.spendOn(order);
    // A repeated request now finds no lines and gets `emptyCartText`, which points the customer to
    // the orders.
    foodCarts.clear(customer.id);
    return order;
  }

  /**
   * Throws at the first check that fails. It writes to the cart only to set the delivery method
   * that the page has shown.
   */
  private prepareOrder(
    customer: Customer,
    loginToken: string,
    choices: CheckoutChoices,
  ): { draft: OrderDraft; quote: Quote } {
    const cart = this.market.foodCarts.ofCustomer(customer.id);
    const vendor = cart.lines[0]?.dish.vendor;
    if (!vendor) throw new Refusal(emptyCartText);
    // What this page shows counts, even if another way was chosen on another device meanwhile.
    if (choices.seen.delivery) cart.deliveryMethod = choices.seen.delivery as DeliveryMethod;
    // The delivery method has to be settled before this, because the quote isn't given one and has
    // to work from the stored cart.
    const quote = makeQuote(this.market, customer, choices.usesWallet);
    // Comes before the other checks, so a customer with an outdated page hears about the change
    // first.
    refuseIfChanged(choices.seen, this.currentFacts(customer, cart, quote));
    const obstacle = this.findObstacle(cart) ?? minimumOrderRefusal(cart, customer.currency);
    if (obstacle) throw obstacle;
    // An address within the radius is needed for pickup too, although only home delivery copies it
    // into the order.
    const address = this.address(customer);
    if (!deliversTo(vendor, address)) throw new Refusal(tooFarText, [vendor.name]);
    const slot = this.findSlot(vendor, address, choices);
    const document = this.checkDocument(customer, vendor, choices);
    this.checkPayment(customer, loginToken, choices, quote);

    const delivery = selectedDeliveryMethod(cart);
    const { amounts, earnedCashback, fromCashback, fromWallet, lapsedCashback, toPay } = quote;
    // The address is copied so that later edits in the address book don't alter the order. If the
    // wallet pays 30 of 30, `toPay` is 0, the method becomes the wallet and the order is paid. If
    // it pays 10 of 30, the chosen method stays for the remaining 20 and the order starts unpaid.
    // If cashback alone covers the price, the chosen method stays as well. A note of blanks
    // becomes `undefined`.
    const draft: OrderDraft = {
      customerId: customer.id,
      vendorId: vendor.id,
      lines: cart.lines.map((line) => toOrderLine(line, customer.currency)),
      amounts,
      delivery,
      address: delivery === DeliveryMethod.HomeDelivery ? { ...address } : undefined,
      payment: {
        method: toPay || !fromWallet ? choices.paymentMethod : wallet.name,
        isPaid: !toPay,
        fromWallet,
        fromCashback,
        lapsedCashback,
        earnedCashback,
      },
      slot,
      note: choices.note.trim().slice(0, maxNoteLetters) || undefined,
      document,
      coupon: cart.coupon?.code,
    };
    return { draft, quote };
  }

  /**
   * Has to write each value just as the checkout page got it, since the two sets are compared.
   */
  private currentFacts(customer: Customer, cart: FoodCart, { amounts, fromWallet, toPay }: Quote): CheckoutFacts {
    const delivery = selectedDeliveryMethod(cart);
    // For pickup the address is left out, so editing it elsewhere doesn't block the order. With no
    // address chosen, `address` isn't called here; `prepareOrder` refuses that later.
    const hasDeliveryAddress = delivery === DeliveryMethod.HomeDelivery && !!cart.addressId;
    return {
      cart: cartAsText(cart.lines),
      prices: amounts.subTotal,
      delivery,
      address: hasDeliveryAddress ? addressAsText(this.address(customer)) : undefined,
      coupon: cart.coupon?.code ?? '',
      toPay,
      fromWallet,
    };
  }

  /**
   * Shops without scheduled delivery get no slot, and whatever day and window the app sent are
   * ignored.
   */
  private findSlot(vendor: Vendor, address: SavedAddress, choices: CheckoutChoices): OrderDraft['slot'] {
    if (!orderRules(vendor.shopType).ScheduledDeliveryEnabled) return undefined;
    const { deliveryDay, deliveryWindow } = choices;
    // The requested time must match a slot that is free right now. The order stores the values of
    // the slot found, not the strings from the app.
    const slot = findFreeSlot(vendor, address, this.market.clock.now(), [deliveryDay, deliveryWindow]);
    if (!slot) throw new Refusal(timeNotFreeText);
    return { day: `${slot.day}`, from: slot.from, to: slot.to };
  }

  private checkDocument({ id }: Customer, { shopType }: Vendor, { documentPath }: CheckoutChoices): string | undefined {
    const { CheckoutFileUploadEnabled: isOffered, CheckoutFileUploadRequired: isRequired } = orderRules(shopType);
    // An unknown path gives `undefined`, which equals no customer's id, so it counts as not own.
    const isOwn = this.market.files.find(documentPath)?.senderId === id;
    if (isOffered && isRequired && !isOwn) throw new Refusal(noDocumentText);
    // An optional document that isn't the customer's own is dropped without a refusal.
    return isOffered && isOwn ? documentPath : undefined;
  }

  private checkPayment(
    customer: Customer,
    loginToken: string,
    { paymentMethod: name, usesWallet }: CheckoutChoices,
    quote: Quote,
  ) {
    const { settings, walletPasswords } = this.market;
    // A known method is required even if nothing is left to pay.
    const method = findPaymentMethod(name);
    if (!method) throw new Refusal(noPaymentMethodText);
    const { subTotal, subTotalDiscount, currency } = quote.amounts;
    // The wallet's minimum is in dollars and applies after the discount: 50 less 10 counts as 40.
    const isOrderTooSmall = toDollars(subTotal - subTotalDiscount, currency) < settings.wallet.minSubTotal;
    if (usesWallet && isOrderTooSmall) throw new Refusal(walletTooSmallText);
    if (usesWallet && !walletPasswords.canPay(customer.id, loginToken)) throw new Refusal(walletLockedText);
    // The wallet can't be the method for a remainder. If it covers 25 of 30, another method has to
    // pay the other 5.
    if (method === wallet && quote.toPay) throw new Refusal(walletTooSmallText);
  }
}
