import { OrderStatus } from '../../../common/enums.ts';

const statusTextClasses: Partial<Record<number, string>> = {
  [OrderStatus.Complete]: 'text-success',
  [OrderStatus.Processing]: 'color-processing',
  [OrderStatus.Pending]: 'text-warning',
  [OrderStatus.Cancelled]: 'text-danger',
};
/** The CSS class for the colour of a status; undefined if the status has no colour of its own. */
export const statusTextClass = (status: number) => statusTextClasses[status];
