import { msPerDay } from '../../../src/common/durations.ts';
import { OrderStatus } from '../../../src/common/enums.ts';
import type { SubmitReturnRequestModel } from '../../../src/records/orders.ts';
import shop from '../../data/life/shop.json' with { type: 'json' };
import support from '../../data/life/support.json' with { type: 'json' };
import { Refusal, textFromRequest } from '../../refusal.ts';
import {
  fillPlaceholders,
  escapeHtml,
  inEachLanguage,
  translate,
  sameInAllLanguages,
  type Texts,
} from '../../texts.ts';
import type { Customer } from '../account/customers.ts';
import { refundToDollars, priceToPay, type FoodOrder } from '../food-order/food-orders.ts';
import type { Market } from '../market.ts';
import { roundToCents } from '../money.ts';
import { refundText, type Refund } from '../orders/refund.ts';
import { pastOrders } from './past-goods-orders.ts';
import { noPicture, ReturnPictures } from './return-pictures.ts';

export const { returnActions, returnReasons } = support;
const [refundAction] = returnActions;

export type ReturnStatus = 'Pending' | 'Received' | 'Refunded' | 'Refused' | 'Replaced';

/** A request to return units of one line of an order. */
export interface Return {
  id: number;
  customerId: number;
  orderId: number;
  /** The index of the line in the order. */
  lineIndex: number;
  quantity: number;
  requestedAt: number;
  reasonId: number;
  actionId: number;
  status: ReturnStatus;
  comment?: string;
  picture: string; // the id of the picture
  staffNote?: Texts;
}

const noteOrDefault = (note: string | undefined, texts: Texts) => (note ? sameInAllLanguages(note) : texts);

const minutesToDecide = 3;
/** How long returns of the demo data wait for a decision, so that visitors of the demo can see undecided ones. */
const demoReturnsWaitMinutes = 60;
/** Goods can be returned for this long after they were delivered; damaged or wrong ones also later. */
const maxMsToReturn = 60 * msPerDay;
const faultReasonIds = [1, 3];

const nothingChosenText = [
  'Choose what you would like to return.',
  'Elige qué quieres devolver.',
  'اختر ما تود إرجاعه.',
] as const;
const tooManyUnitsText = [
  'You can’t return that many. Look at “My returns” for what you have asked for already.',
  'No puedes devolver tantas unidades. Mira en «Mis devoluciones» lo que ya has solicitado.',
  'لا يمكنك إرجاع هذا العدد. راجع «مرتجعاتي» لمعرفة ما طلبت إرجاعه من قبل.',
] as const;
const incompleteRequestText = [
  'Say why you return it, and how we can put it right.',
  'Dinos por qué lo devuelves y cómo lo solucionamos.',
  'أخبرنا عن سبب الإرجاع وكيف نحل المشكلة.',
] as const;
const refundRemark = ['Return {0}: {1}', 'Devolución {0}: {1}', 'المرتجع {0}: {1}'] as const;
const arrivedText = ['It has arrived.', 'Ha llegado.', 'وصلنا المنتج.'] as const;
const replacementSentText = [
  'A new one is on its way to you.',
  'Te hemos enviado uno nuevo.',
  'أرسلنا إليك منتجًا جديدًا.',
] as const;
const returnPeriodOverText = [
  'The time for returning this is over.',
  'El plazo para devolverlo ha terminado.',
  'انتهت مدة إرجاع هذا المنتج.',
] as const;

/** Returns an id for a line of an order. The lines of all orders have different ids. */
export const orderLineId = ({ id }: Pick<FoodOrder, 'id'>, lineIndex: number) => id * 100 + lineIndex;

/**
 * The part of the order's price that is refunded for the returned goods, from 0 to 1. Shipping costs are not refunded.
 */
function refundShare({ amounts, lines }: FoodOrder, returns: readonly Return[]): number {
  const { grandTotal, orderTotalDiscount, shipping = 0, subTotal } = amounts;
  const price = grandTotal - orderTotalDiscount;
  const returnedValue = returns.reduce(
    (sum, { lineIndex, quantity }) => sum + lines[lineIndex].unitPrice * quantity,
    0,
  );
  return price && ((price - shipping) / price) * (returnedValue / subTotal);
}

/** The returns of the general shop, newest first. */
export class Returns {
  readonly pictures = new ReturnPictures();
  private readonly market: Market;
  private readonly all: Return[];

  constructor(market: Market) {
    this.market = market;
    this.all = shop.returns
      .map(({ action, at, customer, line, order: orderId, photo, reason, staffNote, status, text, ...rest }) => ({
        ...rest,
        customerId: customer,
        orderId,
        actionId: action,
        reasonId: reason,
        lineIndex: pastOrders.find(({ id }) => id === orderId)!.lines.findIndex(({ id }) => id === line),
        requestedAt: market.clock.parseMoment(at),
        status: status as ReturnStatus,
        comment: text,
        staffNote: staffNote ? sameInAllLanguages(staffNote) : undefined,
        picture: photo ? this.pictures.storeEmojiPicture(customer, photo) : noPicture,
      }))
      .sort((one, other) => other.requestedAt - one.requestedAt);
    for (const one of this.all)
      if (this.isUndecided(one)) market.clock.schedule(demoReturnsWaitMinutes, () => this.accept(one));
  }

  ofCustomer(customer: Customer): Return[] {
    return this.all.filter(({ customerId }) => customerId === customer.id);
  }

  /**
   * How many units of a line the customer can still return; 0 until the order is delivered. Each unit can be requested
   * only once, even if the request is refused.
   */
  returnableUnits(order: FoodOrder, lineIndex: number): number {
    if (this.market.goodsOrders.currentStage(order).status !== OrderStatus.Complete) return 0;
    const earlierReturns = this.all.filter((one) => one.orderId === order.id && one.lineIndex === lineIndex);
    return order.lines[lineIndex].quantity - earlierReturns.reduce((sum, { quantity }) => sum + quantity, 0);
  }

  request(customer: Customer, request: SubmitReturnRequestModel): void {
    const order = this.market.goodsOrders.find(customer, request.OrderId);
    const selectedUnits = this.selectedUnits(order, request);
    const [reasonId, actionId] = [request.ReturnRequestReasonId, request.ReturnRequestActionId].map(Number);
    const comment = textFromRequest(request.Comments).trim();
    const pictureId = textFromRequest(request.UploadedFileGuid) || noPicture;
    const reason = returnReasons.find(({ id }) => id === reasonId);
    if (!reason || !returnActions.some(({ id }) => id === actionId)) throw new Refusal(incompleteRequestText);
    if ('comment' in reason && !comment) throw new Refusal(incompleteRequestText);
    if (pictureId !== noPicture) this.pictures.find(customer, pictureId);
    const { clock } = this.market;
    for (const [lineIndex, quantity] of selectedUnits) {
      const id = Math.max(...this.all.map((one) => one.id)) + 1;
      const common = { customerId: customer.id, orderId: order.id, requestedAt: clock.now() };
      const newReturn: Return = {
        id,
        ...common,
        lineIndex,
        quantity,
        reasonId,
        actionId,
        status: 'Pending',
        comment,
        picture: pictureId,
      };
      this.all.unshift(newReturn);
      clock.schedule(minutesToDecide, () => this.decide(newReturn));
    }
  }

  /** Reads the selected lines and the number of units for each. Refuses more units than can be returned. */
  private selectedUnits(order: FoodOrder, { AvailableQuntity: entries }: SubmitReturnRequestModel): [number, number][] {
    const unitsByLine = new Map<number, number>();
    for (const entry of Array.isArray(entries) ? entries : []) {
      const [id, quantity] = textFromRequest(entry).split('_').map(Number);
      const lineIndex = order.lines.findIndex((_, index) => orderLineId(order, index) === id);
      if (quantity === 0) continue;
      const sum = (unitsByLine.get(lineIndex) ?? 0) + quantity;
      if (
        lineIndex < 0 ||
        !(Number.isInteger(quantity) && quantity > 0 && sum <= this.returnableUnits(order, lineIndex))
      ) {
        throw new Refusal(tooManyUnitsText);
      }
      unitsByLine.set(lineIndex, sum);
    }
    if (!unitsByLine.size) throw new Refusal(nothingChosenText);
    return [...unitsByLine];
  }

  byId(id: number): Return | undefined {
    return this.all.find((one) => one.id === id);
  }

  // ---- the operator's decisions

  private decide(returnRequest: Return): void {
    const arrivedAt = this.orderOf(returnRequest).stages.at(-1)!.startsAt;
    const isInTime =
      returnRequest.requestedAt - arrivedAt <= maxMsToReturn || faultReasonIds.includes(returnRequest.reasonId);
    if (isInTime) this.accept(returnRequest);
    else this.refuse(returnRequest);
  }

  /** Accepts a return. A second call changes nothing, so that the money is refunded only once. */
  accept(returnRequest: Return, note?: string): void {
    if (!this.isUndecided(returnRequest)) return;
    if (returnRequest.actionId === refundAction.id) {
      const refund = this.refund(returnRequest);
      const texts = inEachLanguage((language) =>
        `${translate(arrivedText, language)} ${refundText(refund, language)}`.trim(),
      );
      Object.assign(returnRequest, { status: 'Refunded', staffNote: noteOrDefault(note, texts) });
    } else {
      Object.assign(returnRequest, { status: 'Replaced', staffNote: noteOrDefault(note, replacementSentText) });
    }
  }

  refuse(returnRequest: Return, note?: string): void {
    if (!this.isUndecided(returnRequest)) return;
    Object.assign(returnRequest, { status: 'Refused', staffNote: noteOrDefault(note, returnPeriodOverText) });
  }

  private isUndecided({ status }: Return): boolean {
    return status === 'Pending' || status === 'Received';
  }

  orderOf({ orderId }: Return): FoodOrder {
    return this.market.goodsOrders.byId(orderId)!;
  }

  /** Refunds the returned goods, in money and in points. Points that the customer earned with them are taken off. */
  private refund(returnRequest: Return): Refund {
    const { rewardPoints, wallets } = this.market;
    const { customerId, id, lineIndex } = returnRequest;
    const order = this.orderOf(returnRequest);
    const { amounts, goods, lines, payment } = order;
    const refundedBefore = this.all.filter(({ orderId, status }) => orderId === order.id && status === 'Refunded');
    // Calculated from all returns of the order together, so that rounding errors don't add up.
    const refundPart = (fullAmount: number, round: (amount: number) => number) =>
      round(fullAmount * refundShare(order, [...refundedBefore, returnRequest])) -
      round(fullAmount * refundShare(order, refundedBefore));
    const amount = refundPart(priceToPay(order), roundToCents);
    const remark = (name: string) => fillPlaceholders(refundRemark, id, name);
    const { name } = lines[lineIndex];
    wallets.refund(customerId, refundToDollars(amount, payment, amounts.currency), remark(escapeHtml(name)));
    // `roundToCents` corrects errors of the calculation: 919.9999999999999 points become 920.
    const points = refundPart(goods!.usedPoints - goods!.earnedPoints, (share) => Math.trunc(roundToCents(share)));
    rewardPoints.addPoints(customerId, points, remark(name));
    return { currency: amounts.currency, money: amount, points };
  }
}
