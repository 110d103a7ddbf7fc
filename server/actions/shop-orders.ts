/*
 * Answers the app's requests about goods orders and returned products, with each handler keyed by
 * HTTP method and path. A handler takes the parsed request and a context that holds the market,
 * the member and the language; orders come from `market.goodsOrders`, returns and their pictures
 * from `market.returns`. Most replies spread `success` and carry an encrypted payload in `r`. A
 * return takes several calls: the form is loaded, a picture can be uploaded, which yields a
 * reference in `l`, and then the request is submitted. Cancelling, invoicing and reviewing go
 * straight to the functions of `orders.ts`.
 */
import { CalendarDay } from '../../src/common/calendar-day.ts';
import type {
  CustomerOrder,
  CustomerReturnRequest,
  ReturnRequestPictureReply,
  ReturnRequestModel,
  SubmitReturnRequestModel,
} from '../../src/records/orders.ts';
import { encryptJson } from '../cipher.ts';
import { localTime } from '../market/clock.ts';
import { formatAmount } from '../market/money.ts';
import { maxPictureBytes } from '../market/shop/return-pictures.ts';
import { orderLineId, returnActions, returnReasons, type Return, type ReturnStatus } from '../market/shop/returns.ts';
import type { UploadedFile } from '../multipart.ts';
import { withRefusalStatus } from '../refusal.ts';
import { nameIn, translate, formatDay, type LanguageId, type TranslatedName, type Texts } from '../texts.ts';
import { success, type Actions, type Context } from './action.ts';
import { cancelOrder, submitReview, createInvoice } from './orders.ts';
import { getPage } from './paging.ts';

/** If a refusal has this status, the application keeps the return form open. */
const statusKeepingFormOpen = -1;

/**
 * The texts stand in the order English, Spanish, Arabic. Nothing labels them, so a new text must
 * keep this order.
 */
const photoReceivedText = ['Your photo is attached.', 'Tu foto está adjunta.', 'تم إرفاق صورتك.'] as const;
/**
 * The `Record` type makes the compiler demand a text for each `ReturnStatus`, so a new status
 * needs an entry here before the code compiles.
 */
const statusTexts: Record<ReturnStatus, Texts> = {
  Pending: ['Pending', 'Pendiente', 'قيد الانتظار'],
  Received: ['Received', 'Recibido', 'تم الاستلام'],
  Refunded: ['Refunded', 'Reembolsado', 'تم رد المبلغ'],
  Refused: ['Refused', 'Rechazado', 'مرفوض'],
  Replaced: ['Replaced', 'Reemplazado', 'تم الاستبدال'],
};

/**
 * The shape that `returnReasons` and `returnActions` share, so that the same helpers can serve
 * both lists.
 */
type Option = TranslatedName & { id: number };
const optionModels = (options: readonly Option[], language: LanguageId) =>
  options.map((option) => ({ Id: option.id, Name: nameIn(option, language) }));

/**
 * A return knows its product only by `lineIndex`, so the dish id and name are read from the order:
 * index 1 means the second line. This works as long as the lines of an order keep their positions.
 */
function returnRequestModel(request: Return, { language, market }: Context): CustomerReturnRequest {
  const order = market.returns.orderOf(request);
  const { dishId, name } = order.lines[request.lineIndex];
  // The `!` relies on the stored reason and action ids still being in their lists. An entry that
  // old returns refer to must therefore stay there, or `find` gives undefined.
  const optionName = (options: readonly Option[], id: number) =>
    nameIn(
      options.find((option) => option.id === id)!,
      language,
    );
  return {
    CustomNumber: String(request.id),
    ReturnRequestStatus: translate(statusTexts[request.status], language),
    ProductId: dishId,
    ProductName: name,
    Quantity: request.quantity,
    OrderId: order.id,
    CustomOrderNumber: String(order.id),
    ReturnReason: optionName(returnReasons, request.reasonId),
    ReturnAction: optionName(returnActions, request.actionId),
    CreatedOn: localTime(request.requestedAt),
    UploadedFileGuid: request.picture,
    Comments: request.comment || null,
    StaffNote: request.staffNote ? translate(request.staffNote, language) : null,
  };
}

export const shopOrders: Actions = {
  'GET Order/CustomerOrders': (
    { Length, StartIndex }: { Length: string; StartIndex: string },
    { language, market: { goodsOrders }, member },
  ) => {
    // `StartIndex` arrives as text and counts from 1, so "1" becomes 0 for `getPage`. The views
    // are built after paging, and so only for the orders of this page.
    const Orders = getPage(goodsOrders.ofCustomer(member.id), Number(StartIndex) - 1, Length).map(
      (order): CustomerOrder => {
        const view = goodsOrders.view(order, language);
        // The spread comes first, so the total and date set below it win over fields of the same
        // name in the list entry.
        return {
          ...view.listEntry(),
          OrderTotal: view.totalText,
          CreatedDate: formatDay(CalendarDay.fromDate(new Date(order.placedAt)), language),
        };
      },
    );
    return { ...success, r: encryptJson({ Orders }) };
  },

  'POST Order/Details': ({ c }: { c: string }, { language, market: { goodsOrders }, member, site }) => ({
    ...success,
    r: encryptJson(goodsOrders.view(goodsOrders.find(member, c), language).shopOrder(site)),
  }),

  'POST Order/ShipmentDetails': ({ c }: { c: string }, { language, market: { goodsOrders }, member, site }) => {
    // The code in `c` leads to a parcel. Its order is needed too, because the shipment details are
    // made by the view of the whole order.
    const { order, parcel } = goodsOrders.findParcel(member, c);
    return { ...success, r: encryptJson(goodsOrders.view(order, language).shipmentDetails(parcel, site)) };
  },

  'GET Order/CancelOrder': ({ cancelMessage, orderId }: { cancelMessage: string; orderId: string }, context) =>
    cancelOrder(orderId, cancelMessage, context),

  'GET Order/GetPdfInvoice': createInvoice,

  'POST Order/SubmitOrderReview': submitReview,

  // ---- returned products

  'POST ReturnRequest/CustomerReturnRequests': (_request, context) => ({
    ...success,
    r: encryptJson(
      context.market.returns.ofCustomer(context.member).map((request) => returnRequestModel(request, context)),
    ),
  }),

  'GET Order/GetDownloadFile': async ({ downloadId }: { downloadId: string }, { market, member }) => {
    // Waiting for the content here means that a failed read rejects the action before any success
    // reply exists. The bytes then travel as base64 text, without `encryptJson`.
    const content = await market.returns.pictures.find(member, downloadId).content();
    return { ...success, r: content.toString('base64') };
  },

  'POST ReturnRequest/ReturnRequest': ({ c }: { c: string }, { language, market, member }) => {
    const order = market.goodsOrders.find(member, c);
    // The line index goes into both the item's id and its number of units, so the two describe the
    // same line. `Quantity` is what `returnableUnits` reports, not the quantity ordered.
    const model: ReturnRequestModel = {
      Items: order.lines.map(({ name, unitPrice }, lineIndex) => ({
        Id: orderLineId(order, lineIndex),
        ProductName: name,
        UnitPrice: formatAmount(unitPrice, order.amounts.currency),
        Quantity: market.returns.returnableUnits(order, lineIndex),
      })),
      AvailableReturnReasons: optionModels(returnReasons, language),
      AvailableReturnActions: optionModels(returnActions, language),
      ReturnRequestsFileMaximumSize: maxPictureBytes,
      AllowFiles: true,
    };
    return { ...success, r: encryptJson(model) };
  },

  'POST ReturnRequest/ReturnRequestSubmit': ({ s }: { s: SubmitReturnRequestModel }, { market, member }) =>
    withRefusalStatus(statusKeepingFormOpen, () => {
      // This call must stay inside the callback, since `withRefusalStatus` can only handle a
      // refusal that is thrown while it runs the callback.
      market.returns.request(member, s);
      return success;
    }),

  'POST ReturnRequest/UploadFileReturnRequest': (
    { file }: { file: UploadedFile },
    { language, market, member },
  ): ReturnRequestPictureReply => ({
    ...success,
    r: translate(photoReceivedText, language),
    l: market.returns.pictures.upload(member, file.content),
  }),
};
