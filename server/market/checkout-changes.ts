/*
 * Stops an order if something that the customer saw at the checkout is different now. The keys of
 * `messagesByChange` do three jobs: they name the facts that can be compared, they give
 * `CheckoutFacts` its fields, and their order decides which message wins. A new entry there is
 * therefore compared as soon as both sides supply its value. Nothing is stored or changed here:
 * the outcome is either a thrown `Refusal` or a plain return.
 */
import { Refusal } from '../refusal.ts';
import type { Texts } from '../texts.ts';

/**
 * What can change while the customer is at the checkout, with the message about it. If several things have changed, the
 * customer gets only the message that comes first here.
 */
const messagesByChange = {
  cart: [
    'Your cart has changed meanwhile. Check it and place your order again.',
    'Tu carrito ha cambiado mientras tanto. Revísalo y vuelve a hacer el pedido.',
    'تغيّرت سلتك في هذه الأثناء. راجعها ثم أرسل الطلب من جديد.',
  ],
  prices: [
    'Prices in your cart have changed meanwhile. Check them and place your order again.',
    'Los precios de tu carrito han cambiado mientras tanto. Revísalos y vuelve a hacer el pedido.',
    'تغيّرت أسعار سلتك في هذه الأثناء. راجعها ثم أرسل الطلب من جديد.',
  ],
  delivery: [
    'How you get this order has changed meanwhile. Check it and place your order again.',
    'La forma de entrega ha cambiado mientras tanto. Revísala y vuelve a hacer el pedido.',
    'تغيّرت طريقة الاستلام في هذه الأثناء. راجعها ثم أرسل الطلب من جديد.',
  ],
  days: [
    'The delivery days have changed meanwhile. Check them and go on.',
    'Los días de entrega han cambiado mientras tanto. Revísalos y continúa.',
    'تغيّرت أيام التوصيل في هذه الأثناء. راجعها ثم تابع.',
  ],
  address: [
    'The delivery address has changed meanwhile. Check it and place your order again.',
    'La dirección de entrega ha cambiado mientras tanto. Revísala y vuelve a hacer el pedido.',
    'تغيّر عنوان التوصيل في هذه الأثناء. راجعه ثم أرسل الطلب من جديد.',
  ],
  coupon: [
    'The coupon on your order has changed meanwhile. Check the total and place your order again.',
    'El cupón de tu pedido ha cambiado mientras tanto. Revisa el total y vuelve a hacer el pedido.',
    'تغيّرت القسيمة على طلبك في هذه الأثناء. راجع الإجمالي ثم أرسل الطلب من جديد.',
  ],
  toPay: [
    'The amount to pay has changed meanwhile. Check it and place your order again.',
    'El importe a pagar ha cambiado mientras tanto. Revísalo y vuelve a hacer el pedido.',
    'تغيّر المبلغ المستحق في هذه الأثناء. راجعه ثم أرسل الطلب من جديد.',
  ],
  payment: [
    'The way to pay has changed meanwhile. Check it and place your order again.',
    'La forma de pago ha cambiado mientras tanto. Revísala y vuelve a hacer el pedido.',
    'تغيّرت طريقة الدفع في هذه الأثناء. راجعها ثم أرسل الطلب من جديد.',
  ],
  fromWallet: [
    'What your wallet pays has changed meanwhile. Check it and place your order again.',
    'Lo que paga tu monedero ha cambiado mientras tanto. Revísalo y vuelve a hacer el pedido.',
    'تغيّر ما تدفعه محفظتك في هذه الأثناء. راجعه ثم أرسل الطلب من جديد.',
  ],
  points: [
    'How many points this order takes has changed meanwhile. Check it and place your order again.',
    'Los puntos que usa este pedido han cambiado mientras tanto. Revísalos y vuelve a hacer el pedido.',
    'تغيّر عدد النقاط التي يستخدمها هذا الطلب في هذه الأثناء. راجعه ثم أرسل الطلب من جديد.',
  ],
} satisfies Record<string, Texts>;

/**
 * The values that are compared before an order is placed: as the checkout page has shown them, or as they are now. A
 * page leaves out the values that it doesn't show.
 */
export type CheckoutFacts = { [Name in keyof typeof messagesByChange]?: string | number };

/**
 * With seen `{ prices: 20, toPay: 25 }` and current `{ prices: 22, toPay: 27 }`, the loop throws
 * the text for `prices` and never reaches `toPay`. If no value differs, the function just returns.
 */
export function refuseIfChanged(seen: CheckoutFacts, current: CheckoutFacts): void {
  // `Object.entries` gives these keys in the order in which they are written, so moving an entry
  // changes which message the customer gets.
  for (const [name, texts] of Object.entries(messagesByChange)) {
    const [before, after] = [seen, current].map((facts) => facts[name as keyof CheckoutFacts]);
    // A fact that is undefined on either side is skipped, while 0 is compared like any other
    // value. A fact that can disappear must therefore become 0 or another real value to be
    // noticed. The comparison converts nothing: 12 and "12" count as a change, so both sides must
    // build a fact with the same type and the same rounding.
    if (before !== undefined && after !== undefined && before !== after) throw new Refusal(texts as Texts);
  }
}
