import { OrderStatus, SubscriptionType } from '../../common/enums.ts';
import type { PlacedSubscription } from '../../records/subscription.ts';

/** What the result page gets. */
export interface PlanResult {
  id: number | string;
  invoiceNo: string;
  startDate: string;
  /** The subscription was placed. */
  status: boolean;
  successNote: string;
  errorNote: string;
  /** False while the payment is on its way. */
  paymentStatus: boolean;
}

const { Pending, Placed, Processing } = OrderStatus;
const begun: readonly number[] = [Placed, Pending, Processing];

/** `words` finds a label's text, `written` writes a day as the customer reads it. */
export function planResult(
  placed: PlacedSubscription,
  name: string,
  words: (key: string) => string,
  written: (date: string) => string,
): Omit<PlanResult, 'paymentStatus'> {
  const { EndDate, Id, InvoiceNo, StartDate, StartDateLocal, StatusId, SubscriptionTypeId } = placed;
  const isTrial = Number(SubscriptionTypeId) !== SubscriptionType.Subscription;
  const date = written(isTrial ? EndDate : StartDateLocal || StartDate);
  const note = words(isTrial ? 'freetrial.successful.note' : 'subscription.successful.note');
  const status = begun.includes(Number(StatusId));
  return {
    id: Id,
    invoiceNo: InvoiceNo,
    startDate: date,
    status,
    successNote: status ? note.replace('{0}', () => name).replace('{1}', () => date) : '',
    errorNote: '',
  };
}

/** The subscription that a payment page names in its status text. */
export function paidSubscription(fields: readonly string[]): PlacedSubscription {
  const [, , , , Id, InvoiceNo, StartDate, StatusId, SubscriptionTypeId, EndDate] = fields;
  return { Id, InvoiceNo, StartDate, StatusId, SubscriptionTypeId, EndDate, Product: null };
}

/** One that is known by its number only. */
export const startedBefore = (id: number): PlanResult => ({
  id,
  invoiceNo: String(id),
  startDate: '',
  status: true,
  successNote: '',
  errorNote: '',
  paymentStatus: true,
});
