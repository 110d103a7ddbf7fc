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

export const orderStatusText = (status: OrderStatus, language: LanguageId) => translate(statusTexts[status]!, language);

export const isCancelledOrRejected = (status: OrderStatus) =>
  status === OrderStatus.Cancelled || status === OrderStatus.Rejected;
