import { OrderStatus } from '../../../common/enums.ts';

const statusTextClasses: Partial<Record<number, string>> = {
  [OrderStatus.Complete]: 'text-success',
  [OrderStatus.Processing]: 'color-processing',
  [OrderStatus.Pending]: 'text-warning',
  [OrderStatus.Cancelled]: 'text-danger',
};
/** For the words that say how payment and delivery of an order stand. */
export const statusTextClass = (status: number) => statusTextClasses[status];
