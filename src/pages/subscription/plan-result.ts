import { OrderStatus, SubscriptionType } from '../../common/enums.ts';
import type { PlacedSubscription } from '../../records/subscription.ts';

/** The navigation state of the page that shows the result of a purchase. */
export interface PlanResult {
  id: number | string;
  invoiceNo: string;
  /** The date in `successNote`: the first day of a subscription, or the last day of a free trial. */
  startDate: string;
  /** Whether the subscription was placed. */
  status: boolean;
  successNote: string;
  errorNote: string;
  /** False while the payment is pending. */
  paymentStatus: boolean;
}

const { Pending, Placed, Processing } = OrderStatus;
const placedStatuses: readonly number[] = [Placed, Pending, Processing];

/**
 * Creates the result to show for a new subscription. `name` is the name of its product. `findLabel` returns the text of
 * a label key.
 */
export function planResult(
  placed: PlacedSubscription,
  name: string,
  findLabel: (key: string) => string,
  formatDay: (date: string) => string,
): Omit<PlanResult, 'paymentStatus'> {
  const { EndDate, Id, InvoiceNo, StartDate, StartDateLocal, StatusId, SubscriptionTypeId } = placed;
  const isTrial = Number(SubscriptionTypeId) !== SubscriptionType.Subscription;
  const date = formatDay(isTrial ? EndDate : StartDateLocal || StartDate);
  const note = findLabel(isTrial ? 'freetrial.successful.note' : 'subscription.successful.note');
  const status = placedStatuses.includes(Number(StatusId));
  return {
    id: Id,
    invoiceNo: InvoiceNo,
    startDate: date,
    status,
    successNote: status ? note.replace('{0}', () => name).replace('{1}', () => date) : '',
    errorNote: '',
  };
}

/** Reads the subscription from the fields that the payment page has returned. */
export function paidSubscription(fields: readonly string[]): PlacedSubscription {
  const [, , , , Id, InvoiceNo, StartDate, StatusId, SubscriptionTypeId, EndDate] = fields;
  return { Id, InvoiceNo, StartDate, StatusId, SubscriptionTypeId, EndDate, Product: null };
}
