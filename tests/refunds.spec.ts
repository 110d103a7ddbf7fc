import { decipher } from '../server/cipher.ts';
import type { PlacedOrders } from '../src/records/food-order.ts';
import type { CustomerOrders } from '../src/records/orders.ts';
import type { PlacedSubscription, SubscriptionReviewModel } from '../src/records/subscription.ts';
import { CalendarDay } from '../src/utility/calendar-day.ts';
import { PaymentMethods } from '../src/utility/app-constant.ts';
import { SubscriptionScheduleType } from '../src/utility/enums.ts';
import { startOfDay } from '../src/utility/operator-day.ts';
import { type Demo, expect, test } from './fixtures.ts';

// His wallet holds 1000 dollars. He counts in euros, whose cents are not its cents.
const bram = 1008;
const home = 2011;
const [soup, bowl] = [139005, 3003];

const read = <T>({ body }: { body: Record<string, string> }) => JSON.parse(decipher(body.r)) as T;
const balance = (demo: Demo) => demo.do<number>('customer', 'counts money', { customerId: bram });

test.beforeEach(async ({ demo }) => {
  await demo.do('operator', 'changes wallets', { keys: { hasPasswords: false } });
  await demo.do('customer', 'counts in', { customerId: bram, currency: 2 });
});

/** Three soups on each of 20 days. */
async function reviewPlan(demo: Demo, token: string) {
  const c = {
    ProductId: soup,
    StartDate: startOfDay(CalendarDay.today().plus(2)),
    SubscriptionScheduleTypeId: SubscriptionScheduleType.Daily,
    SelectedDays: '1,2,3,4,5,6,7',
    SubscriptionSlotId: 6208,
    SubscriptionTenureId: 6115,
    Quantity: 3,
    AddressId: home,
  };
  const review = read<SubscriptionReviewModel>(
    await demo.ask('POST Subscription/GetReviewSubscriptionInfo', { c }, token),
  );
  const price = review.AmountToPay;
  const order = (PaymentMethodSystemName: string, EwalletAmount = 0) => {
    const paid = { ...review, AmountToPay: price - EwalletAmount, PaymentMethodSystemName, EwalletAmount };
    return demo.ask('POST Subscription/CustomerSubscription', { c: paid }, token);
  };
  return { order, price };
}

const placed = async (reply: ReturnType<Demo['ask']>) => read<PlacedSubscription>(await reply).Id;

test('a plan’s deliveries, cancelled one by one, bring back what it has cost', async ({ demo }) => {
  const token = await demo.signIn(bram);
  const before = await balance(demo);
  const { order, price } = await reviewPlan(demo, token);
  const id = await placed(order(PaymentMethods.EWallet, price));
  expect(await balance(demo)).toBeLessThan(before);

  const request = { a: 0, b: 100, c: bram, l: 1, s: 0, o: 1 };
  const { Orders } = read<CustomerOrders>(await demo.ask('POST FoodDeliveryOrder/CustomerOrders', request, token));
  const deliveries = Orders.filter(({ CustomOrderNumber }) => CustomOrderNumber.startsWith(`${id}-`));
  expect(deliveries).toHaveLength(20);
  for (const { Id: orderId } of deliveries) {
    await demo.ask('GET FoodDeliveryOrder/CancelOrder', { orderId, cid: bram, cancelMessage: 'Ill' }, token);
  }
  expect(await balance(demo)).toBe(before);
});

test('an emptied wallet is as full as before when the plan ends', async ({ demo }) => {
  const token = await demo.signIn(bram);
  await demo.do('customer', 'spends', { customerId: bram, amount: 919.95 });
  const { order } = await reviewPlan(demo, token);
  const c = await placed(order(PaymentMethods.COD, 72.05));
  expect(await balance(demo)).toBe(0);
  await demo.ask('POST Subscription/CancelCustomerSubscription', { c, s: '' }, token);
  expect(await balance(demo)).toBe(80.05);
});

test('a plan that has begun is not paid for once more on a page that was left open', async ({ demo }) => {
  const { order } = await reviewPlan(demo, await demo.signIn(bram));
  const gatewayText = decipher((await order('Payments.Online')).body.r);
  await placed(order(PaymentMethods.COD));
  const page = `${demo.address}/c1/PaymentGateway/InitializeOnlinePayment?pgString=${gatewayText}`;
  const ended = await fetch(page, { method: 'POST', body: JSON.stringify({ outcome: 'success', reason: '' }) });
  expect(decipher((await ended.json()) as string)).toMatch(/^fail\|.*Nothing has been charged/);
});

test('goods that go back one by one bring what they have cost', async ({ demo }) => {
  const token = await demo.signIn(bram);
  const before = await balance(demo);
  await demo.do('customer', 'picks goods', { customerId: bram, goods: { [bowl]: 4 } });
  const choices = { billingId: home, addressId: home, paymentMethod: PaymentMethods.EWallet };
  await demo.do('customer', 'decides on goods', { customerId: bram, ...choices });
  await demo.ask('POST ShoppingCart/ApplyDiscountCouponCode', { a: 'KEEPS10', s: 0, cid: bram, l: 1 }, token);
  const a = { DiscountBox: { AppliedDiscountsWithCodes: [{ CouponCode: 'KEEPS10' }] } };
  const { checkoutCompletedModels: orders } = read<PlacedOrders>(
    await demo.ask('POST checkout/Checkout', { a, l: 1 }, token),
  );
  expect(await balance(demo)).toBeLessThan(before);

  await demo.clock(10);
  const [{ OrderId }] = orders;
  const s = { OrderId, ReturnRequestReasonId: '1', ReturnRequestActionId: '1', AvailableQuntity: [`${OrderId}00_1`] };
  for (let time = 0; time < 4; time++)
    await demo.ask('POST ReturnRequest/ReturnRequestSubmit', { s, cid: bram }, token);
  await demo.clock(5);
  expect(await balance(demo)).toBe(before);
});
