import { OrderStatus } from '../../../common/enums.ts';

const statusTextClasses: Partial<Record<number, string>> = {
  [OrderStatus.Complete]: 'text-success',
  [OrderStatus.Processing]: 'color-processing',
  [OrderStatus.Pending]: 'text-warning',
  [OrderStatus.Cancelled]: 'text-danger',
};
/** The CSS class for the text of a payment or delivery status. */
export const statusTextClass = (status: number) => statusTextClasses[status];
