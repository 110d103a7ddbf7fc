/*
 * Checks that cancelled or returned purchases give back exactly what they have cost, mostly by
 * talking to the demo server without a page. The first tests follow fixed cases: single
 * deliveries, a whole plan, an outdated payment, returned goods, cashback and points. The last one
 * lets a Shopper buy and cancel at random, with a seed that makes a failure repeatable. Replies
 * are decrypted by read, and balances are taken before the purchase and compared at the end. Time
 * passes through advanceClock, which counts in minutes, because deliveries, refunds and points
 * depend on it.
 */
import { decrypt } from '../server/cipher.ts';
import type { ActionName } from '../server/contract.ts';
import { localTime } from '../server/market/clock.ts';
import { PaymentMethods } from '../src/common/app-constant.ts';
import { CalendarDay } from '../src/common/calendar-day.ts';
import { OrderStatus, OrderType, SubscriptionScheduleType } from '../src/common/enums.ts';
import { dayForRequest } from '../src/common/operator-day.ts';
import { orderCost, splitPayment } from '../src/components/widgets/payment/order-payment.ts';
import type { CouponReply, OrderTotals, PaymentMethodModel, PlacedOrders } from '../src/records/food-order.ts';
import type {
  CancellationPreview,
  CustomerOrder,
  CustomerOrders,
  FoodDeliveryOrderDetail,
} from '../src/records/orders.ts';
import type { PlacedSubscription, SubscriptionReviewModel } from '../src/records/subscription.ts';
import type { RewardPoints, WalletAmount, WalletStatement } from '../src/records/wallet.ts';
import { type Demo, expect, test } from './fixtures.ts';

// A customer with 1,000 dollars in his wallet. His prices are in euros, so amounts have to be converted and rounded.
const bram = 1008;
const tomas = 1002;
const home = 2011;
/**
 * The soup is bought as a subscription. The bowl is a product of the shop, which can also go into
 * the food cart.
 */
const [soup, bowl] = [139005, 3003];

/**
 * Replies carry their content encrypted in r. The type is merely asserted, so a reply of another
 * shape shows up later, as an undefined value.
 */
const read = <T>({ body }: { body: Record<string, string> }) => JSON.parse(decrypt(body.r)) as T;
/**
 * The result is in dollars, even though the customer has chosen another currency.
 */
const balance = (demo: Demo) => demo.runCommand<number>('customer', 'reads balance', { customerId: bram });

// Without wallet passwords, the requests below can pay from the wallet directly. Tests that reset
// the demo server have to repeat what they need of this.
test.beforeEach(async ({ demo }) => {
  await demo.runCommand('operator', 'changes wallets', { keys: { hasPasswords: false } });
  await demo.runCommand('customer', 'chooses currency', { customerId: bram, currency: 2 });
});

/**
 * Worked out once, when the module is loaded. The start two days ahead leaves time to cancel
 * deliveries before they are due.
 */
const everyDay = {
  StartDate: dayForRequest(CalendarDay.today().plus(2)),
  SubscriptionScheduleTypeId: SubscriptionScheduleType.Daily,
  SelectedDays: '1,2,3,4,5,6,7',
  AddressId: home,
};

/** Reviews a subscription of three soups on each of 20 days. */
async function reviewPlan(demo: Demo, token: string) {
  const c = { ...everyDay, ProductId: soup, SubscriptionSlotId: 6208, SubscriptionTenureId: 6115, Quantity: 3 };
  const review = read<SubscriptionReviewModel>(
    await demo.sendRequest('POST Subscription/GetReviewSubscriptionInfo', { c }, token),
  );
  const price = review.AmountToPay;
  // Splits the price between the wallet and the given method. With the whole price as
  // EwalletAmount, AmountToPay becomes 0; without that argument, the method pays everything. It
  // returns the pending reply, which placed awaits.
  const order = (PaymentMethodSystemName: string, EwalletAmount = 0) => {
    const paid = { ...review, AmountToPay: price - EwalletAmount, PaymentMethodSystemName, EwalletAmount };
    return demo.sendRequest('POST Subscription/CustomerSubscription', { c: paid }, token);
  };
  return { order, price };
}

const placed = async (reply: ReturnType<Demo['sendRequest']>) => read<PlacedSubscription>(await reply).Id;

test('a plan’s deliveries, cancelled one by one, bring back what it has cost', async ({ demo }) => {
  const token = await demo.signIn(bram);
  const before = await balance(demo);
  const { order, price } = await reviewPlan(demo, token);
  const id = await placed(order(PaymentMethods.EWallet, price));
  // Makes sure that the wallet has paid at all. If it hadn't, the equal balance at the end would
  // prove nothing.
  expect(await balance(demo)).toBeLessThan(before);

  const request = { a: 0, b: 100, c: bram, l: 1, s: 0, o: 1 };
  const { Orders } = read<CustomerOrders>(
    await demo.sendRequest('POST FoodDeliveryOrder/CustomerOrders', request, token),
  );
  // The hyphen belongs to the comparison: without it, plan 12 would also claim the deliveries of
  // plan 123.
  const deliveries = Orders.filter(({ CustomOrderNumber }) => CustomOrderNumber.startsWith(`${id}-`));
  expect(deliveries).toHaveLength(20);
  for (const { Id: orderId } of deliveries) {
    await demo.sendRequest('GET FoodDeliveryOrder/CancelOrder', { orderId, cid: bram, cancelMessage: 'Ill' }, token);
  }
  // There is no tolerance here: twenty refunds, each converted and rounded, have to add up to the
  // cent.
  expect(await balance(demo)).toBe(before);
});

test('an emptied wallet is as full as before when the plan ends', async ({ demo }) => {
  const token = await demo.signIn(bram);
  // Leaves 1,000 - 919.95 = 80.05 dollars. An amount of 72.05 in his currency uses that up, and
  // the refund has to be those 80.05 dollars again, without a cent gained or lost by converting
  // twice.
  await demo.runCommand('customer', 'spends', { customerId: bram, amount: 919.95 });
  const { order } = await reviewPlan(demo, token);
  const c = await placed(order(PaymentMethods.COD, 72.05));
  expect(await balance(demo)).toBe(0);
  await demo.sendRequest('POST Subscription/CancelCustomerSubscription', { c, s: '' }, token);
  expect(await balance(demo)).toBe(80.05);
});

test('a plan that has begun is not paid for once more on a page that was left open', async ({ demo }) => {
  const { order } = await reviewPlan(demo, await demo.signIn(bram));
  // The payment has to be opened before the plan is bought for cash, as the test is about a page
  // that is older than the purchase. This reply is plain text after decryption, not JSON, so read
  // can't be used.
  const paymentToken = decrypt((await order('Payments.Online')).body.r);
  await placed(order(PaymentMethods.COD));
  const page = `${demo.address}/c1/PaymentGateway/InitializeOnlinePayment?pgString=${paymentToken}`;
  // Reports a successful payment, so that a refusal can come from nothing but the plan that
  // already exists.
  const ended = await fetch(page, { method: 'POST', body: JSON.stringify({ outcome: 'success', reason: '' }) });
  expect(decrypt((await ended.json()) as string)).toMatch(/^fail\|.*Nothing has been charged/);
});

test('goods that go back one by one bring what they have cost, in money and in points', async ({ demo }) => {
  for (let seed = 1; seed <= 8; seed++) {
    await demo.reset();
    await demo.runCommand('operator', 'changes wallets', { keys: { hasPasswords: false } });
    const token = await demo.signIn(bram);
    // The class is declared further down. That works because test bodies run after the whole
    // module has been evaluated. Here it serves to read the balances.
    const shopper = new Shopper(demo, token, seed);
    const before = await shopper.balances();
    // Gives 5 units for seed 1, 6 for seed 2, 4 for seed 3, and so on. From seed 3 on, points are
    // used as well, so that different splits between money and points are tried.
    const units = 4 + (seed % 3); // the delivery of so many units is free
    await demo.runCommand('customer', 'fills goods cart', { customerId: bram, goods: { [bowl]: units } });
    const choices = { billingId: home, addressId: home, paymentMethod: PaymentMethods.EWallet, usesPoints: seed > 2 };
    await demo.runCommand('customer', 'changes goods cart', { customerId: bram, ...choices });
    await demo.sendRequest('POST ShoppingCart/ApplyDiscountCouponCode', { a: 'KEEPS10', s: 0, cid: bram, l: 1 }, token);
    const a = { DiscountBox: { AppliedDiscountsWithCodes: [{ CouponCode: 'KEEPS10' }] } };
    const { checkoutCompletedModels: orders } = read<PlacedOrders>(
      await demo.sendRequest('POST checkout/Checkout', { a, l: 1 }, token),
    );
    const spent = await shopper.balances();
    // Points may cover a part of the price, so it is enough that one of the two balances has gone
    // down.
    expect([spent.wallet < before.wallet, spent.points < before.points]).toContain(true);

    // The order needs these ten minutes before its goods can be returned.
    await demo.advanceClock(10);
    const [{ OrderId }] = orders;
    // The entry ends in the quantity, here 1. The same request is therefore sent once per unit,
    // five times for seed 1, until the whole order has gone back.
    const s = { OrderId, ReturnRequestReasonId: '1', ReturnRequestActionId: '1', AvailableQuntity: [`${OrderId}00_1`] };
    for (let time = 0; time < units; time++)
      await demo.sendRequest('POST ReturnRequest/ReturnRequestSubmit', { s, cid: bram }, token);
    await demo.advanceClock(5);
    expect(await shopper.balances(), `seed ${seed}`).toEqual(before);
  }
});

test('cashback comes with whatever has promised it, and points once their order is paid for', async ({ demo }) => {
  const token = await demo.signIn(tomas);
  const points = async () => {
    const history = read<RewardPoints>(await demo.sendRequest('POST Order/CustomerRewardPoints', { c: 1 }, token));
    // Takes the first number in each message as the number of the order. A message without digits
    // gives NaN, which matches no order.
    return history.RewardPoints.map(({ Message }) => Number(/\d+/.exec(Message)?.[0]));
  };
  const cashback = async () => {
    const request = { s: { StartIndex: 0, Length: 1 }, cid: tomas };
    const reply = await demo.sendRequest('POST EWallet/FetchCashbackWalletAccountStatement', request, token);
    return inCents(read<WalletStatement>(reply).AccountBalance);
  };
  const buy = async () => {
    await demo.runCommand('customer', 'fills goods cart', { customerId: tomas, goods: { [bowl]: 4 } });
    const choices = { billingId: 2005, addressId: 2005, paymentMethod: PaymentMethods.COD };
    await demo.runCommand('customer', 'changes goods cart', { customerId: tomas, ...choices });
    const reply = await demo.sendRequest('POST checkout/Checkout', { a: {}, l: 1 }, token);
    return read<PlacedOrders>(reply).checkoutCompletedModels[0].OrderId;
  };
  await demo.runCommand('operator', 'changes wallets', { keys: { hasPasswords: false } });
  const before = await points();
  // The awaits in the array run one after the other, so the second purchase fills the cart after
  // the first has been checked out. The first order is cancelled below, and the second is kept.
  const [o, kept] = [await buy(), await buy()];
  // Both orders are to be paid in cash, so ordering alone must not bring points yet.
  expect(await points()).toEqual(before);
  await demo.sendRequest('POST FoodDeliveryOrder/CancelOrder', { a: '', c: tomas, l: 1, o }, token);
  // the food cart can also contain products of the shop
  const orderId = await demo.runCommand<number>('customer', 'orders', { customerId: tomas, dishes: { [bowl]: 2 } });
  const request = { c: tomas, l: 1, o: orderId };
  const promised = read<FoodDeliveryOrderDetail>(
    await demo.sendRequest('POST FoodDeliveryOrder/Details', request, token),
  );
  // Without a promise above zero, the comparison after five days could pass with no cashback at
  // all.
  expect(promised.CashbackAmount).toBeGreaterThan(0);
  await demo.advanceClock(5 * 24 * 60);
  // The whole cashback balance has to equal this one promise, so neither of the two orders of
  // goods may have added to it.
  expect(await cashback()).toBe(promised.CashbackAmount * 100);
  expect(await points()).toContain(kept);
  expect(await points()).not.toContain(o);
});

// ---- random purchases and cancellations

const paymentMethods = [PaymentMethods.EWallet, PaymentMethods.COD];
/** Subscriptions from vendors with taxes, with a deposit, and with neither. */
const plans = [
  { ProductId: soup, SubscriptionSlotId: 6208, SubscriptionTenureId: 6115 },
  { ProductId: 138001, SubscriptionSlotId: 6207, SubscriptionTenureId: 6110 },
  { ProductId: 137001, SubscriptionSlotId: 6205, SubscriptionTenureId: 6105 },
];
const { Complete, Pending, Placed, Processing, ToBeDelivered } = OrderStatus;
/**
 * Drops currency signs and thousands separators: "$ 1,234.56" becomes 1234.56 and then 123456. The
 * amount needs a point as its decimal mark. Rounding is necessary because 1.15 * 100, for example,
 * is slightly less than 115.
 */
const inCents = (text: WalletAmount) => Math.round(Number(`${text}`.replace(/[^\d.-]/g, '')) * 100);

/** Returns a function that picks random entries. The same seed gives the same choices. */
function seededPicker(seed: number) {
  let state = seed * 48_271;
  return <Entry>(entries: readonly Entry[]): Entry => {
    // A multiplicative generator, whose products stay far below 2 ** 53 and are therefore exact.
    // Seed 1 starts with 48271, and its first pick computes 182605794, which is even and so takes
    // the first of two entries. An additional call changes the picks that follow it, and an empty
    // list would give undefined.
    state = (state * 48_271) % 2_147_483_647;
    return entries[state % entries.length];
  };
}

/** Makes random purchases, and cancels them. */
class Shopper {
  private readonly demo: Demo;
  private readonly token: string;
  private readonly pick: ReturnType<typeof seededPicker>;
  /**
   * Taken when the object is created, so that purchases can tell this shopper's orders from older
   * ones. The object therefore has to exist before anything is bought.
   */
  private readonly since = localTime(Date.now());

  constructor(demo: Demo, token: string, seed: number) {
    [this.demo, this.token, this.pick] = [demo, token, seededPicker(seed)];
  }

  private ask = async <T>(action: ActionName, request: Record<string, unknown>) =>
    read<T>(await this.demo.sendRequest(action, request, this.token));

  /**
   * One entry is enough: besides the balance, cancelAndCheck needs just the newest movement.
   */
  private statement = () =>
    this.ask<WalletStatement>('POST EWallet/FetchAccountStatement', { s: { StartIndex: 0, Length: 1 }, cid: bram });

  /** The balances of the wallet and the cashback in cents, and the reward points. */
  async balances() {
    const request = { s: { StartIndex: 0, Length: 1 }, cid: bram };
    const action = 'POST EWallet/FetchCashbackWalletAccountStatement';
    return {
      wallet: inCents((await this.statement()).AccountBalance),
      cashback: inCents((await this.ask<WalletStatement>(action, request)).AccountBalance),
      points: (await this.ask<RewardPoints>('POST Order/CustomerRewardPoints', { c: 1 })).RewardPointsBalance,
    };
  }

  orderDishes = () => {
    const given = { customerId: bram, dishes: { 101002: this.pick([2, 3]) }, method: this.pick(paymentMethods) };
    return this.demo.runCommand('customer', 'orders', given);
  };

  async orderProducts(): Promise<void> {
    const goods = { 3003: this.pick([1, 2]), 3007: this.pick([1, 3]) };
    await this.demo.runCommand('customer', 'fills goods cart', { customerId: bram, goods });
    const choices = { paymentMethod: this.pick(paymentMethods), usesPoints: this.pick([true, false]) };
    await this.demo.runCommand('customer', 'changes goods cart', {
      customerId: bram,
      billingId: home,
      addressId: home,
      ...choices,
    });
    await this.ask('POST checkout/Checkout', { a: {}, l: 1 });
  }

  /** Buys a subscription. The wallet pays all of it or a part, and the rest is paid in cash. */
  async subscribe(): Promise<void> {
    const c = { ...everyDay, ...this.pick(plans), Quantity: this.pick([1, 2]) };
    const review = await this.ask<SubscriptionReviewModel>('POST Subscription/GetReviewSubscriptionInfo', { c });
    const o = OrderType.Subscription;
    // Whether a code applies is decided by the reply. If it doesn't, the order below is sent with
    // an empty code.
    const coupon = {
      a: this.pick(['PLAN10', 'FREERIDE', 'NONE']),
      s: null,
      cid: 0,
      l: 1,
      b: 0,
      c: 0,
      d: 0,
      h: 0,
      g: 0,
      f: 0,
    };
    // The whole body is kept because two encrypted parts of it are needed: the coupon's result in
    // r and the totals in l.
    const { body } = await this.demo.sendRequest(
      'POST FoodDeliveryShoppingCart/ApplyDiscountCouponCode',
      { ...coupon, o },
      this.token,
    );
    const { DiscountBox } = read<CouponReply>({ body });
    // The limit has to change before the payment methods are requested, since that reply tells
    // splitPayment how much the wallet may contribute.
    await this.demo.runCommand('operator', 'changes wallets', { keys: { maxPerOrder: this.pick([0, 0.1, 33.33]) } });
    const wallet = await this.ask<PaymentMethodModel>('GET FoodDeliveryCheckout/GetPaymentMethods', {
      customerId: bram,
      l: 1,
      co: o,
    });
    const totals = JSON.parse(decrypt(body.l)) as OrderTotals;
    const { toPay, walletPart } = splitPayment({ priceAfterCoupon: orderCost(totals, 0), wallet, isWalletUsed: true });
    // These values replace those of the review, which don't know about coupon and wallet. If
    // nothing is left to pay, the wallet itself becomes the payment method.
    const paid = {
      DiscountCouponCode: DiscountBox.IsApplied ? coupon.a : '',
      AmountToPay: toPay,
      EwalletAmount: walletPart,
      PaymentMethodSystemName: toPay ? PaymentMethods.COD : PaymentMethods.EWallet,
    };
    await placed(
      this.demo.sendRequest('POST Subscription/CustomerSubscription', { c: { ...review, ...paid } }, this.token),
    );
  }

  // ---- cancelling

  /**
   * Cancels a purchase. The refund that was announced has to be the newest entry of the statement, and has to be added
   * to the balance.
   */
  private async cancelAndCheck(promise: CancellationPreview, action: ActionName, request: Record<string, unknown>) {
    // The callers fetch the preview first, because it has to describe the purchase before it is
    // cancelled. Amounts are compared in whole cents: a promise of 12.5 has to raise the balance
    // by 1250.
    const before = await this.statement();
    await this.demo.sendRequest(action, request, this.token);
    const { AccountBalance, DataList } = await this.statement();
    const promised = Math.round(promise.RefundAmount * 100);
    expect(inCents(AccountBalance) - inCents(before.AccountBalance)).toBe(promised);
    // A refund of zero is not looked up, as the newest entry could then belong to an earlier
    // movement.
    if (promised) expect(inCents(DataList[0].Amount)).toBe(promised);
  }

  private details = (o: number) =>
    this.ask<FoodDeliveryOrderDetail>('POST FoodDeliveryOrder/Details', { c: bram, l: 1, o });

  private async cancelOrder(o: number): Promise<void> {
    const { CanCancelOrder } = await this.details(o);
    // Letting a day pass moves such an order on, so that the loop in the test comes to an end.
    if (!CanCancelOrder) return void (await this.demo.advanceClock(24 * 60)); // the order can't be cancelled any more
    const preview = await this.ask<CancellationPreview>('POST FoodDeliveryOrder/CancelOrderPreview', {
      c: bram,
      l: 1,
      o,
    });
    const request = { orderId: o, cid: bram, cancelMessage: 'Ill' };
    await this.cancelAndCheck(preview, 'GET FoodDeliveryOrder/CancelOrder', request);
  }

  private async cancelSubscription({ CustomOrderNumber: number }: CustomerOrder): Promise<void> {
    // Deliveries are numbered after their plan, so parseInt reads up to the hyphen: "700-3" gives
    // plan 700.
    const request = { c: Number.parseInt(number, 10), s: '' };
    const preview = await this.ask<CancellationPreview>('POST Subscription/CancelCustomerSubscriptionPreview', request);
    await this.cancelAndCheck(preview, 'POST Subscription/CancelCustomerSubscription', request);
  }

  private async pauseDay({ ScheduledDateTime: at }: CustomerOrder): Promise<void> {
    // The first and last day of the pause are the same. The order must have a scheduled time,
    // which holds for deliveries of a plan; individual orders are dealt with before this method
    // can be reached.
    const day = CalendarDay.parse(at!)!.toDayFirstText('-');
    const s = { SubscriptionId: 0, StartDateString: day, EndDateString: day };
    await this.demo.sendRequest('POST Subscription/SetCustomerVacation', { s }, this.token);
  }

  private async purchases(...statuses: OrderStatus[]): Promise<CustomerOrder[]> {
    const request = { a: 0, b: 200, c: bram, l: 1, s: 0, o: 1 };
    const { Orders } = await this.ask<CustomerOrders>('POST FoodDeliveryOrder/CustomerOrders', request);
    return Orders.filter((item) => item.CreatedDate >= this.since && statuses.includes(item.OrderStatusId));
  }

  /** Cancels or pauses one of the remaining purchases, or lets a day pass. Returns false if none is left. */
  async cancelOrPauseNext(): Promise<boolean> {
    const left = await this.purchases(Placed, Pending, ToBeDelivered, Processing);
    if (!left.length) return false;
    // Individual orders go first. From then on, left contains deliveries of plans, which are what
    // the other choices are made for.
    const one = left.find(({ OrderTypeId }) => OrderTypeId === OrderType.Individual);
    // Nine of the twelve entries are meals, so three picks in four cancel a single delivery, and
    // the others have one chance in twelve each. The pick is made even when an individual order
    // takes precedence, so it uses up a random number in either case.
    const what = this.pick(['a day passes', 'rest', 'plan', ...Array.from({ length: 9 }, () => 'meal')]);
    if (one) await this.cancelOrder(one.Id);
    else if (what === 'meal') await this.cancelOrder(this.pick(left).Id);
    else if (what === 'rest') await this.pauseDay(this.pick(left));
    else if (what === 'plan') await this.cancelSubscription(this.pick(left));
    else await this.demo.advanceClock(24 * 60);
    return true;
  }

  /** The amount in cents that the wallet has paid for the delivered meals, according to their pages. */
  async paidForMeals(): Promise<number> {
    let sum = 0;
    for (const { Id: o } of await this.purchases(Complete)) {
      // Rounds per delivery, so that the sum consists of whole cents and no fractions pile up.
      sum += Math.round((await this.details(o)).EWalletAmount * 100);
    }
    return sum;
  }
}

test('whatever is called off brings back what its page promises, and all together what it has cost', async ({
  demo,
}) => {
  for (let seed = 1; seed <= 10; seed++) {
    await test.step(`seed ${seed}`, async () => {
      await demo.reset();
      await demo.runCommand('operator', 'changes wallets', { keys: { hasPasswords: false } });
      // Alternates between the two currencies: odd seeds use 2, even seeds use 1.
      await demo.runCommand('customer', 'chooses currency', { customerId: bram, currency: 1 + (seed % 2) });
      const shopper = new Shopper(demo, await demo.signIn(bram), seed);
      const before = await shopper.balances();
      await shopper.orderDishes();
      await shopper.orderProducts();
      await shopper.subscribe();
      await shopper.subscribe();
      // The work is done in the condition. The loop ends when none of the purchases is open any
      // more, which means that they are delivered or cancelled.
      while (await shopper.cancelOrPauseNext());
      const { wallet, ...rest } = await shopper.balances();
      // Cashback and points have to be exactly as before. The wallet may lack what delivered meals
      // have cost: if those took 2,500 cents of 100,000, then 97,500 have to be left.
      expect({ ...rest, wallet: wallet + (await shopper.paidForMeals()) }).toEqual(before);
    });
  }
});
