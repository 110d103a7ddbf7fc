import { msPerMinute } from '../../../src/common/durations.ts';
import { OrderStatus, ShippingStatus } from '../../../src/common/enums.ts';
import type { DeliveryStage } from '../orders/deliveries.ts';

export interface Parcel {
  id: number;
  tracking: string;
  /** The indexes of the order's lines that are in the parcel. */
  lineIndexes: number[];
  leavesAt: number;
  arrivesAt: number;
}

/** Makes a tracking number: "KVP 48 112 907". */
const makeTrackingNumber = (id: number) =>
  `KVP ${String(id * 127).slice(-8)}`.replace(/(\d\d)(\d{3})(\d{3})$/, '$1 $2 $3');

/**
 * Makes one parcel for each seller. `sellerIds` has the seller's id for each line of the order. The parcels are sent
 * within minutes, so that visitors of the demo can watch.
 */
export function packParcels(orderId: number, sellerIds: readonly number[], now: number): Parcel[] {
  return [...new Set(sellerIds)].map((sellerId, index) => {
    const id = orderId * 10 + index;
    const leavesAt = now + (2 + index) * msPerMinute;
    const lineIndexes = sellerIds.flatMap((one, lineIndex) => (one === sellerId ? [lineIndex] : []));
    return { id, tracking: makeTrackingNumber(id), lineIndexes, leavesAt, arrivesAt: leavesAt + 2 * msPerMinute };
  });
}

export function stagesOf(placedAt: number, parcels: readonly Parcel[]): DeliveryStage[] {
  const { Complete, Pending, Processing } = OrderStatus;
  const { Delivered, NotYetShipped, Shipped } = ShippingStatus;
  return [
    { status: Pending, shipping: NotYetShipped, startsAt: placedAt },
    { status: Processing, shipping: Shipped, startsAt: Math.min(...parcels.map(({ leavesAt }) => leavesAt)) },
    { status: Complete, shipping: Delivered, startsAt: Math.max(...parcels.map(({ arrivesAt }) => arrivesAt)) },
  ];
}
