import { CalendarDay } from '../../src/common/calendar-day.ts';
import type {
  CustomerOrder,
  CustomerReturnRequest,
  ReturnPictureReply,
  ReturnRequestModel,
  SubmitReturnRequestModel,
} from '../../src/records/orders.ts';
import { encipherJson } from '../cipher.ts';
import { localTime } from '../market/clock.ts';
import { formatAmount } from '../market/money.ts';
import { mostPictureBytes } from '../market/shop/return-pictures.ts';
import { itemId, returnActions, returnReasons, type Return, type ReturnStatus } from '../market/shop/returns.ts';
import type { UploadedFile } from '../multipart.ts';
import { refuseWithStatus } from '../refusal.ts';
import { nameIn, translate, formatDay, type LanguageId, type TranslatedName, type Texts } from '../texts.ts';
import { done, type Actions, type Context } from './action.ts';
import { cancel, takeReview, writeInvoice } from './orders.ts';
import { pageOf } from './page-of.ts';

/** The return form stays open after a refusal that goes out so. */
const formStays = -1;

const received = ['Your photo is attached.', 'Tu foto está adjunta.', 'تم إرفاق صورتك.'] as const;
const statuses: Record<ReturnStatus, Texts> = {
  Pending: ['Pending', 'Pendiente', 'قيد الانتظار'],
  Received: ['Received', 'Recibido', 'تم الاستلام'],
  Refunded: ['Refunded', 'Reembolsado', 'تم رد المبلغ'],
  Refused: ['Refused', 'Rechazado', 'مرفوض'],
  Replaced: ['Replaced', 'Reemplazado', 'تم الاستبدال'],
};

type Option = TranslatedName & { id: number };
const named = (options: readonly Option[], language: LanguageId) =>
  options.map((option) => ({ Id: option.id, Name: nameIn(option, language) }));

function returnEntry(asked: Return, { language, market }: Context): CustomerReturnRequest {
  const order = market.returns.orderOf(asked);
  const { dishId, name } = order.lines[asked.line];
  const chosen = (options: readonly Option[], id: number) =>
    nameIn(
      options.find((option) => option.id === id)!,
      language,
    );
  return {
    CustomNumber: String(asked.id),
    ReturnRequestStatus: translate(statuses[asked.status], language),
    ProductId: dishId,
    ProductName: name,
    Quantity: asked.quantity,
    OrderId: order.id,
    CustomOrderNumber: String(order.id),
    ReturnReason: chosen(returnReasons, asked.reason),
    ReturnAction: chosen(returnActions, asked.action),
    CreatedOn: localTime(asked.at),
    UploadedFileGuid: asked.picture,
    Comments: asked.comment || null,
    StaffNote: asked.staffNote ? translate(asked.staffNote, language) : null,
  };
}

/** Orders of the general shop after they were placed, and what comes back. */
export const shopOrders: Actions = {
  'GET Order/CustomerOrders': (
    { Length, StartIndex }: { Length: string; StartIndex: string },
    { language, market: { goodsOrders }, member },
  ) => {
    const Orders = pageOf(goodsOrders.ofCustomer(member.id), Number(StartIndex) - 1, Length).map(
      (order): CustomerOrder => {
        const view = goodsOrders.view(order, language);
        return {
          ...view.listEntry(),
          OrderTotal: view.totalText,
          CreatedDate: formatDay(CalendarDay.of(new Date(order.placedAt)), language),
        };
      },
    );
    return { ...done, r: encipherJson({ Orders }) };
  },

  'POST Order/Details': ({ c }: { c: string }, { language, market: { goodsOrders }, member, site }) => ({
    ...done,
    r: encipherJson(goodsOrders.view(goodsOrders.find(member, c), language).shopOrder(site)),
  }),

  'POST Order/ShipmentDetails': ({ c }: { c: string }, { language, market: { goodsOrders }, member, site }) => {
    const { order, parcel } = goodsOrders.findParcel(member, c);
    return { ...done, r: encipherJson(goodsOrders.view(order, language).shipmentDetails(parcel, site)) };
  },

  'GET Order/CancelOrder': ({ cancelMessage, orderId }: { cancelMessage: string; orderId: string }, context) =>
    cancel(orderId, cancelMessage, context),

  'GET Order/GetPdfInvoice': writeInvoice,

  'POST Order/SubmitOrderReview': takeReview,

  // ---- returns

  'POST ReturnRequest/CustomerReturnRequests': (_request, context) => ({
    ...done,
    r: encipherJson(context.market.returns.ofCustomer(context.member).map((asked) => returnEntry(asked, context))),
  }),

  'GET Order/GetDownloadFile': async ({ downloadId }: { downloadId: string }, { market, member }) => {
    const content = await market.returns.pictures.find(member, downloadId).content();
    return { ...done, r: content.toString('base64') };
  },

  'POST ReturnRequest/ReturnRequest': ({ c }: { c: string }, { language, market, member }) => {
    const order = market.goodsOrders.find(member, c);
    const model: ReturnRequestModel = {
      Items: order.lines.map(({ name, unitPrice }, line) => ({
        Id: itemId(order, line),
        ProductName: name,
        UnitPrice: formatAmount(unitPrice, order.amounts.currency),
        Quantity: market.returns.returnableUnits(order, line),
      })),
      AvailableReturnReasons: named(returnReasons, language),
      AvailableReturnActions: named(returnActions, language),
      ReturnRequestsFileMaximumSize: mostPictureBytes,
      AllowFiles: true,
    };
    return { ...done, r: encipherJson(model) };
  },

  'POST ReturnRequest/ReturnRequestSubmit': ({ s }: { s: SubmitReturnRequestModel }, { market, member }) =>
    refuseWithStatus(formStays, () => {
      market.returns.request(member, s);
      return done;
    }),

  'POST ReturnRequest/UploadFileReturnRequest': (
    { file }: { file: UploadedFile },
    { language, market, member },
  ): ReturnPictureReply => ({
    ...done,
    r: translate(received, language),
    l: market.returns.pictures.upload(member, file.content),
  }),
};
