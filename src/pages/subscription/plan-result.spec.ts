/*
 * Checks the path from the payment page's answer to the texts on the result page:
 * `paidSubscription` reads the fields by position, and `planResult` chooses and fills the label.
 */
import { OrderStatus, SubscriptionType } from '../../common/enums.ts';
import { paidSubscription, planResult } from './plan-result.ts';

const labels: Record<string, string> = {
  'subscription.successful.note': 'Your subscription to {0} starts on {1}.',
  'freetrial.successful.note': 'Enjoy {0} for free until {1}.',
};
const { FreeTrial, Subscription } = SubscriptionType;

// The name contains `$&`, which a replacement string would expand to the matched text; the notes
// must show it unchanged.
it.each([
  ['a plan', Subscription, OrderStatus.Placed, 'Your subscription to M&M $& Co starts on Jan 4, 2027.'],
  ['a trial', FreeTrial, OrderStatus.Processing, 'Enjoy M&M $& Co for free until Jan 8, 2027.'],
  ['one that came to nothing', Subscription, OrderStatus.Complete, ''],
])('the payment page’s texts tell the result of %s', (_what, type, status, successNote) => {
  const text = `success|||x|60034|A-1|Jan 4, 2027|${status}|${type}|Jan 8, 2027`;
  const result = planResult(
    paidSubscription(text.split('|')),
    'M&M $& Co',
    (key) => labels[key],
    (date) => date,
  );
  expect(result).toMatchObject({ id: '60034', invoiceNo: 'A-1', status: !!successNote, successNote });
});
