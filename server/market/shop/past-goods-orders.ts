/*
 * Turns the shop orders of the demo data into the same order records that new purchases have, so
 * that the rest of the server can treat both alike. For each order, the lines are completed from
 * the catalogue, the parcels are worked out from the recorded shipments, and the stages follow
 * from the parcels. Times are relative to the start of the server, so the orders look equally
 * recent after each start.
 */
import { msPerDay, msPerHour } from '../../../src/common/durations.ts';
import { DeliveryMethod, OrderStatus, ShippingStatus } from '../../../src/common/enums.ts';
import shop from '../../data/life/shop.json' with { type: 'json' };
import type { FoodOrder, OrderLine } from '../food-order/food-orders.ts';
import type { Market } from '../market.ts';
import { pointsEarned } from '../wallet/reward-points.ts';
import { stagesOf, type Parcel } from './parcels.ts';

/** An order of the demo data. Amounts are in dollars. */
interface PastOrder {
  id: number;
  customer: number; // the customer's id
  at: string; // when it was placed, relative to the start of the server: "-2d 20:14"
  status: string;
  payment: string;
  address: number;
  shipping: string;
  /**
   * `id` identifies the line within the demo data, and `choices` has the ids of the chosen option
   * values.
   */
  lines: { id: number; product: number; name: string; quantity: number; price: number; choices?: number[] }[];
  subtotal: number;
  delivery: number;
  points?: number;
  pointsAmount?: number; // what was paid with the points
  /**
   * What was left to pay after the points, so the points' amount has to be added to get the full
   * price.
   */
  total: number;
  /**
   * `lines` has ids of lines and not their positions. Without `delivered`, the parcel is still on
   * its way.
   */
  shipments?: { id: number; tracking: string; shipped: string; delivered?: string; lines: number[] }[];
  note?: string;
  reason?: string; // why it was cancelled
  review?: { quality: number; price: number; time: number; text: string };
}

/**
 * The cast isn't checked when the program runs, so the JSON has to match the interface.
 */
export const pastOrders = shop.orders as PastOrder[];

/**
 * Name and price come from the order itself, but the names and surcharges of the choices come from
 * the catalogue. The choices follow the catalogue's order, and an id that no option has is left
 * out. The product must still be in the catalogue.
 */
function orderLines({ lines }: PastOrder, { catalogue }: Market): OrderLine[] {
  return lines.map(({ choices = [], name, price, product, quantity }) => ({
    dishId: product,
    name,
    quantity,
    unitPrice: price,
    choices: catalogue
      .dish(product)!
      .options.flatMap(({ name: option, values }) =>
        values
          .filter(({ id }) => choices.includes(id))
          .map(({ name: value, surcharge = 0 }) => ({ option, value, surcharge })),
      ),
  }));
}

/**
 * The parcels of an order of the demo data. For a day after the start of the server they don't move, so that visitors
 * of the demo can see parcels that are on their way and goods that are not sent yet.
 */
function parcelsOf({ id, lines, shipments = [] }: PastOrder, { clock }: Market, serverStartedAt: number): Parcel[] {
  const parcels = shipments.map(({ delivered, lines: lineIds, shipped, ...parcel }) => ({
    ...parcel,
    lineIndexes: lineIds.map((one) => lines.findIndex((line) => line.id === one)),
    leavesAt: clock.parseMoment(shipped, serverStartedAt),
    arrivesAt: delivered ? clock.parseMoment(delivered, serverStartedAt) : serverStartedAt + msPerDay,
  }));
  // Lines that no shipment mentions. They go into one extra parcel, whoever sells them, so that
  // each line of the order ends up in a parcel.
  const unsentLineIndexes = lines.flatMap((_, index) =>
    parcels.some((parcel) => parcel.lineIndexes.includes(index)) ? [] : [index],
  );
  if (!unsentLineIndexes.length) return parcels;
  const tracking = `KVP 48 120 ${String(id).slice(-3)}`;
  const leavesAt = serverStartedAt + msPerDay;
  // The extra parcel leaves a day after the start and arrives a day later. Its id follows the
  // pattern of `packParcels` for a first parcel: order 321 gives 3210.
  return [
    ...parcels,
    { id: id * 10, tracking, lineIndexes: unsentLineIndexes, leavesAt, arrivesAt: leavesAt + msPerDay },
  ];
}

export function pastGoodsOrders(market: Market, serverStartedAt: number): FoodOrder[] {
  const { catalogue, clock, addressBook } = market;
  return pastOrders.map((past) => {
    const { delivery, id, payment, pointsAmount = 0, review, subtotal, total } = past;
    const placedAt = clock.parseMoment(past.at, serverStartedAt);
    const lines = orderLines(past, market);
    // The set compares objects, so sellers are merged only if their products share the same vendor
    // object. The first line's vendor becomes the order's `vendorId`.
    const vendors = [...new Set(lines.map(({ dishId }) => catalogue.dish(dishId)!.vendor))];
    const address = addressBook.ofDemoData(past.address);
    const isCancelled = past.status === 'Cancelled';
    // A cancelled order has no parcels and needs its own stage: `stagesOf` would take the minimum
    // and maximum of an empty list, which are Infinity and -Infinity.
    const parcels = isCancelled ? [] : parcelsOf(past, market, serverStartedAt);
    const cancelledStage = {
      status: OrderStatus.Cancelled,
      shipping: ShippingStatus.ShippingNotRequired,
      startsAt: placedAt + msPerHour,
    };
    // Only orders paid from the wallet count as paid, with the whole `total` taken from it.
    const isPaidFromWallet = payment === 'Payments.EWallet';
    // The grand total includes what the points covered: a total of 30 and points worth 5 give 35.
    // Earned points are based on the 30 alone. A review is dated ten days after the order.
    return {
      id,
      customerId: past.customer,
      vendorId: vendors[0].id,
      lines,
      amounts: {
        currency: 1,
        subTotal: subtotal,
        subTotalDiscount: 0,
        taxRate: 0,
        tax: 0,
        packaging: 0,
        deposit: 0,
        shipping: delivery,
        grandTotal: total + pointsAmount,
        orderTotalDiscount: 0,
      },
      delivery: DeliveryMethod.HomeDelivery,
      address,
      payment: {
        method: payment,
        isPaid: isPaidFromWallet,
        fromWallet: isPaidFromWallet ? total : 0,
        fromPoints: pointsAmount,
        fromCashback: 0,
        lapsedCashback: 0,
        earnedCashback: 0,
      },
      note: past.note,
      goods: {
        billing: address,
        sellers: vendors.map(({ name }) => name),
        shippingMethod: past.shipping,
        usedPoints: past.points ?? 0,
        earnedPoints: pointsEarned(total),
      },
      placedAt,
      parcels,
      stages: isCancelled ? [cancelledStage] : stagesOf(placedAt, parcels),
      code: '',
      reason: past.reason,
      review: review && {
        quality: review.quality,
        price: review.price,
        text: review.text,
        punctuality: review.time,
        communication: 0,
        deliveryText: '',
        writtenAt: placedAt + 10 * msPerDay,
      },
    };
  });
}
