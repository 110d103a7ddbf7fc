/*
 * Gives the wording for order statuses and for refused cancellations, in English, Spanish and
 * Arabic. Both tables are partial, but they treat a gap differently: a status name must be
 * present, while a missing refusal falls back to a general text.
 */
import { OrderStatus } from '../../../src/common/enums.ts';
import { translate, type LanguageId, type Texts } from '../../texts.ts';

/** The names of the statuses. Some are not translated, because the application compares them with English texts. */
const statusTexts: Partial<Record<OrderStatus, Texts>> = {
  [OrderStatus.Placed]: ['Placed', 'Recibido', 'تم الطلب'],
  [OrderStatus.Pending]: ['Accepted', 'Aceptado', 'تم قبول الطلب'],
  [OrderStatus.ToBeDelivered]: ['Planned', 'Previsto', 'مخطط له'],
  [OrderStatus.Processing]: ['Due today', 'Previsto para hoy', 'موعده اليوم'],
  [OrderStatus.ReadyForDelivery]: ['Ready', 'Listo', 'جاهز'],
  [OrderStatus.InTransit]: ['On the way', 'En camino', 'في الطريق'],
  [OrderStatus.Complete]: ['Delivered', 'Delivered', 'Delivered'],
  [OrderStatus.Cancelled]: ['Cancelled', 'Cancelled', 'Cancelled'],
  [OrderStatus.Rejected]: ['Declined', 'Rechazado', 'مرفوض'],
};

/**
 * The status needs an entry in statusTexts. The exclamation mark only satisfies the type checker
 * and adds no fallback.
 */
export const orderStatusText = (status: OrderStatus, language: LanguageId) => translate(statusTexts[status]!, language);

/**
 * Both statuses end an order without a delivery.
 */
export const isCancelledOrRejected = (status: OrderStatus) =>
  status === OrderStatus.Cancelled || status === OrderStatus.Rejected;

/**
 * The fallback of notCancellableText, used for each status without its own entry below, such as
 * ReadyForDelivery.
 */
const beingPreparedText = [
  'It’s too late to cancel: your order is being prepared.',
  'Ya no se puede cancelar: tu pedido se está preparando.',
  'فات أوان الإلغاء: طلبك قيد التحضير.',
] as const;
/**
 * Shared by Processing and InTransit, so a change of wording reaches both.
 */
const onItsWayText = [
  'It’s too late to cancel: your order is on its way.',
  'Ya no se puede cancelar: tu pedido está en camino.',
  'فات أوان الإلغاء: طلبك في الطريق إليك.',
] as const;
/**
 * A status that is missing here gets beingPreparedText. Add an entry when that reason would be
 * untrue for a new status.
 */
const notCancellableTexts: Partial<Record<OrderStatus, Texts>> = {
  [OrderStatus.Processing]: onItsWayText, // only in the general shop: its first parcel has left
  [OrderStatus.InTransit]: onItsWayText,
  [OrderStatus.Complete]: [
    'It’s too late to cancel: you already have your order.',
    'Ya no se puede cancelar: ya tienes tu pedido.',
    'فات أوان الإلغاء: لقد استلمت طلبك.',
  ],
  [OrderStatus.Cancelled]: [
    'This order is already cancelled.',
    'Este pedido ya está cancelado.',
    'أُلغي هذا الطلب من قبل.',
  ],
  [OrderStatus.Rejected]: [
    'This order was declined. There’s nothing left to cancel.',
    'Este pedido fue rechazado. No queda nada que cancelar.',
    'رُفض هذا الطلب، فلم يبقَ ما يمكن إلغاؤه.',
  ],
};

/** Tells the customer why an order with this status can't be cancelled. */
export const notCancellableText = (status: OrderStatus): Texts => notCancellableTexts[status] ?? beingPreparedText;
