import { msPerDay } from '../../../src/common/durations.ts';
import { OrderStatus } from '../../../src/common/enums.ts';
import { fillPlaceholders } from '../../texts.ts';
import { refundToDollars, type FoodOrder } from '../food-order/food-orders.ts';
import type { Market } from '../market.ts';
import { formatAmount } from '../money.ts';

const complaintPattern =
  /\b(cold|late|missing|wrong|spilt|spilled|burnt|raw|stale|forgot\w*|never (came|arrived))\b|fr[ií][ao]s?\b|tarde|falta|equivocad|derramad|quemad|crud[ao]|nunca lleg|بارد|متأخر|تأخر|ناقص|خطأ|خاطئ|محروق|انسكب|لم يصل/iu;

/** How long after the delivery an order can be refunded. */
const refundableForMs = 7 * msPerDay;
const refundRemark = ['We’re sorry: order {0}', 'Lo sentimos: pedido {0}', 'نعتذر: الطلب {0}'] as const;

export const isComplaint = (text: string) => complaintPattern.test(text);

/** The refunds for complaints about food. The support refunds the whole order, and each order only once. */
export class ComplaintRefunds {
  private readonly market: Market;
  private readonly refundedOrderIds = new Set<number>();

  constructor(market: Market) {
    this.market = market;
  }

  /**
   * Refunds the order whose number is in the text, or the last delivered order if the text has no number. Returns
   * undefined if there is nothing to refund.
   */
  refund(customerId: number, text: string): { amount: string; order: number } | undefined {
    const order = this.findOrder(customerId, text);
    if (!order) return undefined;
    this.refundedOrderIds.add(order.id);
    const { foodOrders, wallets } = this.market;
    const { currency } = order.amounts;
    const refundAmount = foodOrders.refundAmount(order);
    wallets.refund(
      customerId,
      refundToDollars(refundAmount, order.payment, currency),
      fillPlaceholders(refundRemark, order.id),
    );
    return { amount: formatAmount(refundAmount, currency), order: order.id };
  }

  private findOrder(customerId: number, text: string): FoodOrder | undefined {
    const { clock, foodOrders } = this.market;
    const delivered = foodOrders.ofCustomer(customerId).filter((order) => {
      const { startsAt, status } = foodOrders.currentStage(order);
      return (
        status === OrderStatus.Complete &&
        clock.now() - startsAt < refundableForMs &&
        !this.refundedOrderIds.has(order.id)
      );
    });
    const orderNumbers = text.match(/\d{5,}/g)?.map(Number);
    return orderNumbers ? delivered.find(({ id }) => orderNumbers.includes(id)) : delivered[0];
  }
}
