/*
 * Turns the orders of the demo data into full food orders whose times are relative to the start of
 * the server. Each record gets its moment of placing first, because its stages and the time of its
 * review are calculated from that. Orders still in progress are shifted so that their current
 * stage begins just as the server starts. The result keeps the sequence of the data, and
 * `FoodOrders` puts new orders in front of it.
 */
import { msPerMinute } from '../../../src/common/durations.ts';
import { DeliveryMethod, OrderStatus, ShippingStatus } from '../../../src/common/enums.ts';
import people from '../../data/life/people.json' with { type: 'json' };
import { vendors } from '../../data/vendors.ts';
import { getPicture } from '../../hosted/pictures.ts';
import type { Market } from '../market.ts';
import { roundToCents } from '../money.ts';
import { planStages, riderForOrder, riders, type DeliveryStage } from '../orders/deliveries.ts';
import type { StoredFile } from '../stored-files.ts';
import type { FoodOrder } from './food-orders.ts';

type Id = number;

/** An order of the demo data. Amounts are in dollars. */
interface PastOrder {
  id: Id;
  customer: Id;
  vendor: Id;
  at: string; // when it was placed, relative to the start of the server: "-2d 20:14"
  status: string;
  payment: string;
  delivery?: string;
  address?: Id;
  rider?: Id;
  code?: string; // the customer tells it to the rider at the door
  lines: { dish: Id; name: string; quantity: number; price: number }[];
  subtotal: number;
  tax?: number;
  packaging?: number;
  deposit?: number; // for boxes that customers return
  coupon?: string;
  discount?: number;
  total: number;
  cashback?: number;
  cashbackUsed?: number;
  note?: string;
  reason?: string;
  document?: boolean;
  review?: { quality: number; price: number; time: number; communication: number; text: string; delivery?: string };
}

/**
 * Slows down the orders that are in progress when the server starts, so that visitors of the demo have time to see
 * them.
 */
const slowFactor = 6;

function stagesOf(
  status: OrderStatus,
  method: DeliveryMethod,
  placedAt: number,
  serverStartedAt: number,
): DeliveryStage[] {
  // These times count from the moment of placing and serve finished orders as they are. For the
  // others, this plan supplies the sequence of stages.
  const stages = planStages(method, placedAt);
  if (status === OrderStatus.Complete) return stages;
  const currentIndex = stages.findIndex((stage) => stage.status === status);
  // A status outside the normal plan, such as a cancellation, ends the order early: only the first
  // stage is kept, and the status follows two minutes after placing.
  if (currentIndex < 0) {
    return [stages[0], { status, shipping: ShippingStatus.ShippingNotRequired, startsAt: placedAt + 2 * msPerMinute }];
  }
  // Planned from time 0, so each `startsAt` is a plain offset. If the current stage starts at
  // minute 30 and the next at minute 50, the shift makes them start at the server's start and 20
  // minutes later. The index is used for both plans, so they must have the same stages in the same
  // order.
  const slowStages = planStages(method, 0, { slowFactor });
  const delayMs = serverStartedAt - slowStages[currentIndex].startsAt;
  // Stages before the current one all get the time of placing, which keeps them in the past
  // whatever the slow plan says.
  return stages.map((stage, index) => ({
    ...stage,
    startsAt: index < currentIndex ? placedAt : slowStages[index].startsAt + delayMs,
  }));
}

const [sheet, pill] = ['1f4c4', '1f48a'];
const prescription: StoredFile = {
  name: 'prescription.webp',
  type: 'image/webp',
  // A function, so the picture is only requested when the content is read.
  content: () => getPicture('shop', { things: [sheet, pill], background: 'sky' }),
};

export function pastFoodOrders({ clock, files, addressBook }: Market, serverStartedAt: number): FoodOrder[] {
  return (people.foodOrders as PastOrder[]).map((past) => {
    const isHomeDelivery = past.delivery !== 'TakeAway';
    const delivery = isHomeDelivery ? DeliveryMethod.HomeDelivery : DeliveryMethod.TakeAway;
    const status = OrderStatus[past.status as keyof typeof OrderStatus];
    const isNew = status === OrderStatus.Placed;
    // A new order ignores the moment in the data. `secondsToCancel` counts from `placedAt`, so an
    // older moment could leave no time to cancel it.
    const placedAt = isNew ? serverStartedAt : clock.parseMoment(past.at, serverStartedAt);
    const { coupon, discount = 0, review, total } = past;
    const isPaidFromWallet = past.payment === 'Payments.EWallet';
    // The data holds only the tax amount, so the rate comes from the vendor. A missing or unknown
    // rider is replaced by the one that `riderForOrder` gives. A missing code is derived from the
    // id and always has four digits: id 9005 gives 1005.
    return {
      id: past.id,
      customerId: past.customer,
      vendorId: past.vendor,
      lines: past.lines.map(({ dish, name, quantity, price }) => ({
        dishId: dish,
        name,
        quantity,
        unitPrice: price,
        choices: [],
      })),
      amounts: {
        currency: 1,
        subTotal: past.subtotal,
        subTotalDiscount: discount,
        taxRate: past.tax ? vendors.find(({ id }) => id === past.vendor)!.tax : 0,
        tax: past.tax ?? 0,
        packaging: past.packaging ?? 0,
        deposit: past.deposit ?? 0,
        grandTotal: roundToCents(total),
        orderTotalDiscount: 0,
      },
      delivery,
      address: past.address ? addressBook.ofDemoData(past.address) : undefined,
      payment: {
        method: past.payment,
        isPaid: past.payment !== 'Payments.CashOnDelivery',
        fromWallet: isPaidFromWallet ? total : 0,
        fromCashback: past.cashbackUsed ?? 0,
        lapsedCashback: 0,
        earnedCashback: past.cashback ?? 0,
      },
      note: past.note,
      document: past.document ? files.store(prescription) : undefined,
      coupon,
      placedAt,
      stages: stagesOf(status, delivery, placedAt, serverStartedAt),
      rider: isHomeDelivery ? (riders.find(({ id }) => id === past.rider) ?? riderForOrder(past.id)) : undefined,
      code: past.code ?? String(1000 + (past.id % 9000)),
      reason: past.reason,
      review: review && {
        quality: review.quality,
        price: review.price,
        text: review.text,
        punctuality: review.time,
        communication: review.communication,
        deliveryText: review.delivery ?? '',
        writtenAt: placedAt + 60 * msPerMinute,
      },
    };
  });
}
