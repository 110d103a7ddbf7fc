/*
 * Extends the food orders with what the general shop needs: parcels for each seller, and reward
 * points that are settled when an order is cancelled. A new order gets its parcels and stages
 * together in `planDelivery`, and later progress follows from comparing their times with the
 * clock. Whoever changes a parcel's times must also rebuild the order's stages, as `moveParcel`
 * does.
 */
import type { OrderStatus } from '../../../src/common/enums.ts';
import { Refusal } from '../../refusal.ts';
import { fillPlaceholders, type LanguageId } from '../../texts.ts';
import type { Customer } from '../account/customers.ts';
import { FoodOrders, cancelledRemark, type FoodOrder, type OrderDraft } from '../food-order/food-orders.ts';
import { unknownOrderText } from '../orders/order-book.ts';
import { isCancelledOrRejected } from '../orders/order-status.ts';
import { GoodsOrderView } from './goods-order-view.ts';
import { packParcels, stagesOf, type Parcel } from './parcels.ts';
import { pastGoodsOrders } from './past-goods-orders.ts';

export const purchaseRemark = ['Order {0} from the shop', 'Pedido {0} de la tienda', 'الطلب {0} من المتجر'] as const;
const unknownParcelText = [
  'We couldn’t find that parcel.',
  'No encontramos ese paquete.',
  'لم نجد هذا الطرد.',
] as const;

export class GoodsOrders extends FoodOrders {
  protected override loadPast(serverStartedAt: number): FoodOrder[] {
    return pastGoodsOrders(this.market, serverStartedAt);
  }

  protected override planDelivery(
    id: number,
    { lines }: OrderDraft,
    now: number,
  ): Pick<FoodOrder, 'parcels' | 'stages'> {
    const sellerIds = lines.map(({ dishId }) => this.market.catalogue.dish(dishId)!.vendor.id);
    const parcels = packParcels(id, sellerIds, now);
    return { parcels, stages: stagesOf(now, parcels) };
  }

  override view(order: FoodOrder, language: LanguageId): GoodsOrderView {
    return new GoodsOrderView(this.market, this, order, language);
  }

  /**
   * Accepts an id of any type; one that isn't a number finds nothing. Another customer's order is
   * refused with the same text as an unknown one, so the answer doesn't reveal that it exists.
   */
  find({ id: customerId }: Customer, id: unknown): FoodOrder {
    const order = this.byId(Number(id));
    if (order?.customerId !== customerId) throw new Refusal(unknownOrderText);
    return order;
  }

  /**
   * A parcel counts as sent from the very moment it leaves. An order without parcels gives an
   * empty list.
   */
  sentParcels({ parcels = [] }: FoodOrder): Parcel[] {
    return parcels.filter(({ leavesAt }) => leavesAt <= this.now());
  }

  /**
   * Searches only this customer's orders and only parcels that have left, so a parcel that is
   * still waiting is refused like an unknown one.
   */
  findParcel({ id }: Customer, parcelId: unknown): { order: FoodOrder; parcel: Parcel } {
    for (const order of this.ofCustomer(id)) {
      const parcel = this.sentParcels(order).find((one) => one.id === Number(parcelId));
      if (parcel) return { order, parcel };
    }
    throw new Refusal(unknownParcelText);
  }

  /** The points that the customer paid with, minus those that the order has earned. */
  pointsToReturn(order: FoodOrder): number {
    // Paying with 200 points and receiving 30 gives 170. The result is negative if the order
    // earned more than was used: 0 - 30 = -30 takes the earned points back.
    return order.goods!.usedPoints - this.market.rewardPoints.pointsReceivedFor(order);
  }

  override setStatus(order: FoodOrder, status: OrderStatus, reason?: string): void {
    // The old status and the points are read before the base class changes the order. An order
    // that was already cancelled or rejected returns early below, so its points are settled only
    // once.
    const wasCancelled = isCancelledOrRejected(this.currentStage(order).status);
    const points = this.pointsToReturn(order);
    super.setStatus(order, status, reason);
    if (wasCancelled || !isCancelledOrRejected(status)) return;
    const { customerId, id } = order;
    order.parcels = [];
    this.market.rewardPoints.addPoints(customerId, points, fillPlaceholders(cancelledRemark, id));
  }

  /** Sends the parcel now, or lets it arrive now. */
  moveParcel(order: FoodOrder, parcel: Parcel, event: 'arrives' | 'leaves'): void {
    const now = this.now();
    // Keeps the planned travel time: a parcel planned for 10:02 to 10:04 that is sent at 10:01
    // arrives at 10:03. A parcel that has already left keeps its departure time.
    const travelMs = Math.max(0, parcel.arrivesAt - parcel.leavesAt);
    parcel.leavesAt = Math.min(parcel.leavesAt, now);
    parcel.arrivesAt = event === 'arrives' ? now : now + travelMs;
    // The stages start at the first departure and the last arrival of all parcels, so moving one
    // parcel can shift them.
    order.stages = stagesOf(order.placedAt, order.parcels!);
  }
}
