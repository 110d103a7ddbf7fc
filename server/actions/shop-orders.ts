import { CalendarDay } from '../../src/common/calendar-day.ts';
import type {
  CustomerOrder,
  CustomerReturnRequest,
  ReturnPictureReply,
  ReturnRequestModel,
  SubmitReturnRequestModel,
} from '../../src/records/orders.ts';
import { seal } from '../cipher.ts';
import { localTime } from '../market/clock.ts';
import { written } from '../market/money.ts';
import { mostPictureBytes } from '../market/shop/return-pictures.ts';
import { itemId, returnActions, returnReasons, type Return, type ReturnStatus } from '../market/shop/returns.ts';
import type { SentFile } from '../multipart.ts';
import { refusingAs } from '../refusal.ts';
import { nameIn, say, writtenDay, type LanguageId, type Named, type Texts } from '../texts.ts';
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

type Option = Named & { id: number };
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
    ReturnRequestStatus: say(statuses[asked.status], language),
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
    StaffNote: asked.staffNote ? say(asked.staffNote, language) : null,
  };
}

/** Orders of the general shop after they were placed, and what comes back. */
export const shopOrders: Actions = {
  'GET Order/CustomerOrders': (
    { Length, StartIndex }: { Length: string; StartIndex: string },
    { language, market: { goodsOrders }, member },
  ) => {
    const Orders = pageOf(goodsOrders.of(member.id), Number(StartIndex) - 1, Length).map((order): CustomerOrder => {
      const view = goodsOrders.view(order, language);
      return {
        ...view.entry(),
        OrderTotal: view.total,
        CreatedDate: writtenDay(CalendarDay.of(new Date(order.placedAt)), language),
      };
    });
    return { ...done, r: seal({ Orders }) };
  },

  'POST Order/Details': ({ c }: { c: string }, { language, market: { goodsOrders }, member, site }) => ({
    ...done,
    r: seal(goodsOrders.view(goodsOrders.find(member, c), language).shopOrder(site)),
  }),

  'POST Order/ShipmentDetails': ({ c }: { c: string }, { language, market: { goodsOrders }, member, site }) => {
    const { order, parcel } = goodsOrders.findParcel(member, c);
    return { ...done, r: seal(goodsOrders.view(order, language).shipmentDetails(parcel, site)) };
  },

  'GET Order/CancelOrder': ({ cancelMessage, orderId }: { cancelMessage: string; orderId: string }, context) =>
    cancel(orderId, cancelMessage, context),

  'GET Order/GetPdfInvoice': writeInvoice,

  'POST Order/SubmitOrderReview': takeReview,

  // ---- returns

  'POST ReturnRequest/CustomerReturnRequests': (_request, context) => ({
    ...done,
    r: seal(context.market.returns.of(context.member).map((asked) => returnEntry(asked, context))),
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
        UnitPrice: written(unitPrice, order.amounts.currency),
        Quantity: market.returns.left(order, line),
      })),
      AvailableReturnReasons: named(returnReasons, language),
      AvailableReturnActions: named(returnActions, language),
      ReturnRequestsFileMaximumSize: mostPictureBytes,
      AllowFiles: true,
    };
    return { ...done, r: seal(model) };
  },

  'POST ReturnRequest/ReturnRequestSubmit': ({ s }: { s: SubmitReturnRequestModel }, { market, member }) =>
    refusingAs(formStays, () => {
      market.returns.ask(member, s);
      return done;
    }),

  'POST ReturnRequest/UploadFileReturnRequest': (
    { file }: { file: SentFile },
    { language, market, member },
  ): ReturnPictureReply => ({
    ...done,
    r: say(received, language),
    l: market.returns.pictures.take(member, file.content),
  }),
};
