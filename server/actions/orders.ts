/*
 * Lets a member list, inspect, track, cancel and review orders, and get an invoice. The actions
 * find an entry in the order book for this member, then read it through a view in the member's
 * language or change it. Cancelling, invoices and reviews are exported functions, so they can also
 * be used outside this table of actions.
 */
import type { AddOrderReview, CancellationPreview, CustomerOrders } from '../../src/records/orders.ts';
import { encryptJson, encryptValue } from '../cipher.ts';
import support from '../data/life/support.json' with { type: 'json' };
import { shopTypes } from '../data/shop-types.ts';
import { refundText } from '../market/orders/refund.ts';
import { makeInvoice } from '../market/orders/invoice.ts';
import { nameIn, translate } from '../texts.ts';
import { success, type Actions, type Context } from './action.ts';
import { getPage } from './paging.ts';
import { withEncryptedRefusal } from './encrypt-refusal.ts';

const cancelledText = ['Your order is cancelled.', 'Tu pedido está cancelado.', 'تم إلغاء طلبك.'] as const;

const daysOnOrdersCalendar = 7;

/**
 * Shared by the POST and GET forms of the request, which name the order and the reason
 * differently.
 */
export function cancelOrder(orderId: string, reason: string, { language, market, member }: Context) {
  const entry = market.orderBook.find(member, orderId);
  // The refund is read before the order is cancelled, so the message gives the terms that applied
  // until then.
  const { refund } = entry.view(language).cancellation();
  // The reason can arrive as the word "null". That and an empty reason are both passed on as
  // undefined.
  entry.cancel(reason && reason !== 'null' ? reason : undefined);
  // The trim removes the space at the end if there is no text about a refund.
  return { ...success, r: `${translate(cancelledText, language)} ${refundText(refund, language)}`.trim() };
}

export function createInvoice({ orderId }: { orderId: string }, { language, market, member, site }: Context) {
  const entry = market.orderBook.findDelivered(member, orderId);
  // The store gets a function and not the finished PDF, so the invoice isn't made in this action.
  const content = () => makeInvoice(entry, member, language);
  const path = market.files.store({ name: `invoice-${entry.order.id}.pdf`, type: 'application/pdf', content });
  // The store returns a path, and the site is put in front to give the client a complete address.
  return { ...success, r: encryptValue(site + path) };
}

/**
 * The callback must stay synchronous. withEncryptedRefusal returns its result without awaiting it,
 * so a refusal from a rejected promise would pass its catch and reach the client unencrypted.
 */
export const submitReview = (
  { s: { AddOrderReview: form } }: { s: { AddOrderReview: AddOrderReview } },
  context: Context,
) =>
  withEncryptedRefusal(context, () => {
    // The last three fields concern the delivery. The rating for communication and the text can be
    // missing, and become 0 and empty text.
    context.market.orderBook.review(context.member, form.orderId, {
      quality: form.QualityRating,
      price: form.PriceRating,
      text: form.ReviewText,
      punctuality: form.DeliveryTimeFrameRating,
      communication: form.CommunicationRating ?? 0,
      deliveryText: form.DeliveryReviewText ?? '',
    });
    return { ...success, r: encryptJson({}) };
  });

export const orders: Actions = {
  'POST Common/NumberOfDaysForOrdersCalendar': () => ({ h: String(daysOnOrdersCalendar) }),

  'POST FoodDeliveryOrder/CustomerOrders': (
    { a: page, b: size, d }: { a: string; b: string; d?: string | null },
    { language, market, member },
  ) => {
    // Only the first ten characters count, so a time after the day has no effect. With a missing,
    // null or empty day, all orders are listed.
    const day = d?.slice(0, 10);
    // The scheduled time decides the day, and the creation date is used only if there is none. An
    // order made on Monday for Wednesday is found under Wednesday. The filter runs before the page
    // is cut, so pages count only matching orders.
    const foundOrders = market.orderBook
      .ofCustomer(member)
      .map((entry) => entry.view(language).listEntry())
      .filter(({ CreatedDate, ScheduledDateTime }) => !day || (ScheduledDateTime ?? CreatedDate).startsWith(day));
    const ShopTypes = shopTypes(language).map(({ Id, Name }) => ({ Id, Name }));
    return { ...success, r: encryptJson<CustomerOrders>({ Orders: getPage(foundOrders, page, size), ShopTypes }) };
  },

  'POST FoodDeliveryOrder/Details': ({ o }: { o: string }, { language, market, member }) => ({
    ...success,
    r: encryptJson(market.orderBook.find(member, o).view(language).details()),
  }),

  'POST DeliveryAgentOrder/TrackDeliveryAgent': ({ i }: { i: string }, { language, market, member }) => ({
    ...success,
    r: encryptJson(market.orderBook.find(member, i).view(language).tracking()),
  }),

  'POST FoodDeliveryOrder/CancelOrderPreview': ({ o }: { o: string }, { language, market, member }) => {
    const entry = market.orderBook.find(member, o);
    // The result isn't used, so this check can stop the preview only by throwing. It runs before
    // the reasons and the refund are collected.
    entry.checkCancellable();
    const { refund, CancellationNote, OrderCancellationEnabled } = entry.view(language).cancellation();
    // The reasons are named in the customer's language and keep their ids. Only the money part of
    // the refund is sent, while cancelOrder turns the refund into a sentence.
    const preview: CancellationPreview = {
      ReturnRequestReasons: support.cancelOrder.map((reason) => ({ Id: reason.id, Name: nameIn(reason, language) })),
      OrderCancellationEnabled,
      CancellationNote,
      RefundAmount: refund.money,
      TotalOrders: 0,
      DeliveredOrders: 0,
      CancelledOrders: 0,
      InProgressOrders: 0,
      UnDeliveredOrders: 0,
    };
    return { ...success, r: encryptJson(preview) };
  },

  'POST FoodDeliveryOrder/CancelOrder': ({ a, o }: { a: string; o: string }, context) => cancelOrder(o, a, context),

  'GET FoodDeliveryOrder/CancelOrder': (
    { cancelMessage, orderId }: { cancelMessage: string; orderId: string },
    context,
  ) => cancelOrder(orderId, cancelMessage, context),

  'GET FoodDeliveryOrder/GetPdfInvoice': createInvoice,

  'POST FoodDeliveryOrder/SubmitOrderReview': submitReview,
};
