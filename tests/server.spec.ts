/*
 * Tests the demo server mostly through its API, and the delivery slot functions by calling them
 * directly. The API tests share a pattern: sign in to get a token, change the state with an
 * operator or customer command or by moving the server's clock, send a request, then decrypt the
 * field of the reply that holds the JSON. Order matters throughout, because what an order, cart or
 * coupon allows depends on the clock at the moment of the request. The slot tests need no server,
 * as they pass in the vendor, the place and the time.
 */
import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { request, type IncomingMessage } from 'node:http';
import { text } from 'node:stream/consumers';
import { decrypt } from '../server/cipher.ts';
import goods from '../server/data/life/shop.json' with { type: 'json' };
import type { Vendor } from '../server/data/vendors.ts';
import { deliveryDays, findFreeSlot } from '../server/market/food-order/slots.ts';
import { CalendarDay } from '../src/common/calendar-day.ts';
import { DeliveryMethod } from '../src/common/enums.ts';
import type { OrderTotals, ShoppingCartModel } from '../src/records/food-order.ts';
import type { FoodDeliveryOrderDetail } from '../src/records/orders.ts';
import type { AppLoadInfo } from '../src/records/shell.ts';
import type { ProductDetailsModel } from '../src/records/shop.ts';
import type { VendorReview } from '../src/records/vendor.ts';
import type { WalletStatement } from '../src/records/wallet.ts';
import { type Demo, expect, test } from './fixtures.ts';

/**
 * Reads an order as its customer sees it. The reply carries the order as encrypted JSON in r, so a
 * refused request, which has no such field to parse, makes the calling test fail here.
 */
async function details(demo: Demo, token: string, orderId: number): Promise<FoodDeliveryOrderDetail> {
  const { body } = await demo.sendRequest('POST FoodDeliveryOrder/Details', { c: '', l: '1', o: orderId }, token);
  return JSON.parse(decrypt(body.r)) as FoodDeliveryOrderDetail;
}

test('a broken request is refused, and the server lives on', async ({ demo, server }) => {
  const { hostname, port } = new URL(server);
  // Uses node:http because it sends the path and the Host header as they are given. The body is
  // drained with resume, since an unread reply would keep its connection busy.
  const status = async (path: string, headers = {}) => {
    const [reply] = (await once(request({ hostname, port, path, headers }).end(), 'response')) as [IncomingMessage];
    return reply.resume().statusCode;
  };
  expect(await status('//')).toBe(400);
  expect(await status('/%zz')).toBe(400);
  expect(await status('/', { Host: 'a b' })).toBe(400);

  const token = await demo.signIn(1008);
  const line = { productId: 101002, quantity: 1 };
  // The requests run one after another, so the statuses below stand in the same order. The last
  // two differ only in the quantity: 1 is accepted and -0.7 is not, which ties the final 400 to
  // the quantity.
  const answers = [
    await demo.sendRequest('POST Customer/PostLogin', { s: null, l: '1' }),
    await demo.sendRequest('POST Customer/PostLogin', { s: { Username: 5 }, l: '1' }),
    await demo.sendRequest('POST FoodDeliveryOrder/SubmitOrderReview', { s: { AddOrderReview: null }, cid: 0 }, token),
    await demo.sendRequest('POST FoodDeliveryShoppingCart/AddProductToCart_Catalog', { a: line, cid: 0, l: 1 }, token),
    await demo.sendRequest(
      'POST FoodDeliveryShoppingCart/AddProductToCart_Catalog',
      { a: { ...line, quantity: -0.7 }, cid: 0, l: 1 },
      token,
    ),
  ];
  expect(answers.map(({ status }) => status)).toEqual([400, 400, 400, 200, 400]);

  // Seven characters repeated 6000 times make a query of 42,000 characters. It must get a normal
  // empty list, not an error about its length.
  expect(await (await fetch(`${server}/places?q=${'bridge+'.repeat(6000)}`)).json()).toEqual([]);
});

test('a port that is taken is named in one sentence', async ({ server }) => {
  const { port } = new URL(server);
  const second = spawn('node', ['server/main.ts', '--port', port]);
  // Both waits start together. If stderr were read to its end first, the exit event could fire
  // before anyone listened for it, and the test would hang.
  const [said, [code]] = await Promise.all([text(second.stderr), once(second, 'exit')]);
  expect(code).toBe(1);
  // The dot does not match a line break and the pattern is anchored at both ends, so a stack trace
  // after the sentence would fail.
  expect(said).toMatch(new RegExp(`^Port ${port} is in use .+\\n$`));
});

test('an order for a later day waits for it, and its review counts', async ({ demo }) => {
  const [customerId, token] = [1008, await demo.signIn(1008)];
  const id = await demo.runCommand<number>('customer', 'orders', { customerId, dishes: { 111001: 4 } });
  // The clock moves in minutes. Half an hour later the order is still only accepted, because it is
  // meant for another day.
  await demo.advanceClock(30);
  expect((await details(demo, token, id)).OrderStatus).toBe('Accepted');
  const stars = { QualityRating: 1, PriceRating: 1, DeliveryTimeFrameRating: 1, CommunicationRating: 1 };
  const AddOrderReview = { ...stars, orderId: id, ReviewText: 'Cold', DeliveryReviewText: 'Late' };
  const review = { s: { AddOrderReview }, cid: customerId };
  const reviewsOfVendor = () => demo.sendRequest('POST FoodDeliveryDetails/GetVendorReviewsDetails', { a: 11, l: 1 });
  // The answer is dropped on purpose. The list has now been read once without the review, so an
  // average remembered from this call would fail the checks at the end.
  await reviewsOfVendor();
  await demo.sendRequest('POST FoodDeliveryOrder/SubmitOrderReview', review, token);
  // The same review is sent twice. Before delivery it must leave no trace, and after delivery it
  // must count.
  expect((await details(demo, token, id)).isOrderReviewSubmitted).toBe(false);

  await demo.advanceClock(3 * 24 * 60);
  expect((await details(demo, token, id)).OrderStatus).toBe('Delivered');
  await demo.sendRequest('POST FoodDeliveryOrder/SubmitOrderReview', review, token);
  const { body } = await reviewsOfVendor();
  const qualities = (JSON.parse(decrypt(body.l)) as VendorReview[]).map(({ QualityRating }) => QualityRating);
  // The new review comes first in the list. This also proves that the list is not empty, which the
  // reduce below needs because it has no initial value.
  expect(qualities[0]).toBe(1);
  // One digit of precision allows a difference below 0.05, so a rounded average passes: ratings of
  // 1, 5 and 4 give 3.33, and 3.3 would do.
  expect(Number(decrypt(body.r))).toBeCloseTo(qualities.reduce((sum, one) => sum + one) / qualities.length, 1);
});

test('dinner comes in the hour that has begun, as long as it can be there before the hour ends', () => {
  const place = { Latitude: 0, Longitude: 0 };
  // Only the fields named here exist on this vendor, and the cast hides that from the type
  // checker. A slot calculation that starts to read another field finds undefined. Vendor and
  // place share one position, so distance adds nothing.
  const vendor = { hours: [['18:00', '20:00']], position: [0, 0], preparation: 18 } as Partial<Vendor> as Vendor;
  // With 18 minutes of preparation, an order at 18:20 is ready at 18:38, inside the hour that
  // began at 18:00. At 18:50 it is ready at 19:08, so that hour is lost. At 19:10 it is ready at
  // 19:28, and the 19:00 slot still holds.
  for (const [time, first] of [
    ['18:20', '18:00'],
    ['18:50', '19:00'],
    ['19:10', '19:00'],
  ]) {
    // A date and time without a zone is read as local time, so the result does not hang on the
    // time zone of the machine as long as the slots are local too.
    const [today] = deliveryDays(vendor, place, Date.parse(`2027-03-01T${time}`), 1);
    expect(today.DeliveryTimeSlots.find(({ DisableSlot }) => !DisableSlot)?.FromTime).toBe(first);
  }
});

test('a restaurant delivers until it closes, also after midnight, with the date of the next day', () => {
  const place = { Latitude: 0, Longitude: 0 };
  // The first of March 2027 is a Monday. Its opening hours run on to 2:00 on Tuesday, a closed
  // day, so the hours after midnight must be offered as part of Monday.
  const vendor = {
    hours: [['17:00', '02:00']],
    closedDays: ['Tuesday'],
    position: [0, 0],
  } as Partial<Vendor> as Vendor;
  const afterMidnight = ['12:00 - 1:00 AM (Tue)', '1:00 - 2:00 AM (Tue)'];
  for (const [time, times] of [
    ['2027-03-01T22:30', ['10:00 - 11:00 PM', '11:00 PM - 12:00 AM', ...afterMidnight]],
    ['2027-03-02T00:30', afterMidnight],
  ] as const) {
    const now = Date.parse(time);
    // At 00:30 on Tuesday the list still begins with Monday, whose opening hours have not ended
    // yet.
    const [monday, tuesday] = deliveryDays(vendor, place, now, 1);
    expect(monday.Date).toBe('2027-03-01T00:00:00');
    expect(monday.DeliveryTimeSlots.map(({ TimeSlot }) => TimeSlot)).toEqual(times);
    expect(tuesday.DeliveryTimeSlots).toEqual([]);
    // The slot is asked for under the day on which the opening hours began, and comes back with
    // the calendar day on which it really takes place.
    expect(`${findFreeSlot(vendor, place, now, ['2027-03-01', '01:00-02:00'])?.day}`).toBe('2027-03-02');
  }
});

test('a cancelled order costs and earns nothing', async ({ demo }) => {
  await demo.runCommand('operator', 'freezes orders');
  const [customerId, token] = [1002, await demo.signIn(1002)];
  const id = await demo.runCommand<number>('customer', 'orders', { customerId, dishes: { 101002: 2 } });
  const placed = await details(demo, token, id);
  // The product is above zero only if neither amount is zero. Without this check the zeros after
  // the cancellation would prove nothing.
  expect(placed.AmountToPay! * placed.CashbackAmount).toBeGreaterThan(0);
  await demo.sendRequest('POST FoodDeliveryOrder/CancelOrder', { c: '', l: '1', o: id, a: '' }, token);
  expect(await details(demo, token, id)).toMatchObject({
    PaymentMethodStatus: 'Nothing to pay',
    AmountToPay: 0,
    CashbackAmount: 0,
  });

  const late = await demo.runCommand<number>('customer', 'orders', { customerId, dishes: { 101002: 2 } });
  await demo.advanceClock(2); // after the minute in which an order can be cancelled
  const { body } = await demo.sendRequest(
    'POST FoodDeliveryOrder/CancelOrder',
    { c: '', l: '1', o: late, a: '' },
    token,
  );
  // The refusal comes as a message in e, and the order must stay as it was, with its payment still
  // pending.
  expect(body.e).toBeTruthy();
  expect(await details(demo, token, late)).toMatchObject({ PaymentMethodStatus: 'Pending', CanCancelOrder: false });
});

test('what a wallet got in one language is read in the next one', async ({ demo }) => {
  const token = await demo.signIn(1001);
  await demo.runCommand('operator', 'confirms top-up', { id: 8001 });
  const newest = async () => {
    const s = { StartIndex: 0, Length: 2 };
    const { body } = await demo.sendRequest('POST EWallet/FetchAccountStatement', { s, cid: 0 }, token);
    return (JSON.parse(decrypt(body.r)) as WalletStatement).DataList.map(({ Remarks }) => Remarks);
  };
  expect(await newest()).toEqual(['Top-up: Bank transfer', 'Order 40047 from the shop']);
  await demo.sendRequest('POST Common/SetLanguage', { r: 3 }, token);
  // The same two entries come back in Arabic, including the one written before the switch. Their
  // wording must therefore follow the language of the reader, while the order number stays as it
  // is.
  expect(await newest()).toEqual([
    expect.stringMatching(/^شحن الرصيد: .*تحويل بنكي/),
    expect.stringMatching(/^الطلب .*40047.* من المتجر$/),
  ]);
});

test('every delivery time of the shop is said in the customer’s language', async ({ demo }) => {
  const token = await demo.signIn(1001);
  await demo.sendRequest('POST Common/SetLanguage', { r: 3 }, token);
  // The map keeps one product for each different arrival text, the last one that has it, so no
  // text is asked for twice.
  for (const [arrives, { id }] of new Map(goods.products.map((product) => [product.arrives, product]))) {
    const { body } = await demo.sendRequest('POST Product/ProductDetails', { r: id, cid: 0, c: 0 }, token);
    // No Latin letter may be left, which would betray an untranslated text, while digits are
    // allowed. The arrival text is passed along to name the failing case.
    expect((JSON.parse(decrypt(body.r)) as ProductDetailsModel).DeliveryDate, arrives).toMatch(/^[^a-z]+$/i);
  }
});

test('each login counts in the currency that it has named last, and a guest in the country’s', async ({ demo }) => {
  const [phone, laptop] = [await demo.signIn(1001), await demo.signIn(1001)];
  await demo.sendRequest('POST Common/SetCurrency', { r: 2, l: 1 }, phone);
  const request = { r: goods.products[0].id, cid: 0, c: 0 };
  // The third login is made after the phone has switched, so it starts with the euro that the
  // account named last. The laptop, signed in earlier, keeps the dollar, and the empty token
  // stands for a guest.
  const prices = [phone, laptop, await demo.signIn(1001), ''].map(async (token) => {
    const { body } = await demo.sendRequest('POST Product/ProductDetails', request, token);
    return (JSON.parse(decrypt(body.r)) as ProductDetailsModel).ProductPrice!.Price[0];
  });
  expect(await Promise.all(prices)).toEqual(['€', '$', '€', '$']);
});

test('a device reads its own language, whatever the account spoke last', async ({ demo, server }) => {
  const token = await demo.signIn(1001);
  await demo.sendRequest('POST Common/SetLanguage', { r: 3 }, token);
  // The account has just been set to Arabic but the device asks for Spanish, and the device must
  // win.
  const headers = { Authorization: `Basic ${token}`, 'Accept-Language': 'es' };
  const reply = await fetch(`${server}/c1/api/Common/GetAppLoadInformation`, { headers });
  const { ShopTypeList } = JSON.parse(decrypt(((await reply.json()) as { a: string }).a)) as AppLoadInfo;
  expect(ShopTypeList[0].Name).toBe('Restaurantes');
});

/**
 * The fields that both coupon tests send unchanged. Each test adds the coupon code as a.
 */
const rest = { s: null, cid: 0, l: 1, b: 0, c: 0, d: 0, o: 1, h: 0, g: 0, f: 0 };

test('what a coupon takes off has its limit, and is not taxed', async ({ demo }) => {
  const [customerId, token] = [1008, await demo.signIn(1008)];
  for (const units of [2, 20]) {
    await demo.runCommand('customer', 'fills cart', { customerId, dishes: { 102001: units } });
    await demo.runCommand('customer', 'changes cart', { customerId, deliveryMethod: DeliveryMethod.TakeAway });
    const request = { a: 'WALKIN', ...rest };
    const { body } = await demo.sendRequest('POST FoodDeliveryShoppingCart/ApplyDiscountCouponCode', request, token);
    const { SubTotalAmount, SubTotalDiscountAmount = 0, TaxAmount } = JSON.parse(decrypt(body.l)) as OrderTotals;
    // Ten percent, but at most 5: a subtotal of 30 loses 3, and one of 80 loses 5 instead of 8.
    // The tax of 5% is then taken from what remains, so 80 leads to 75 × 0.05 = 3.75.
    expect(SubTotalDiscountAmount).toBeCloseTo(Math.min(SubTotalAmount / 10, 5));
    expect(TaxAmount).toBeCloseTo((SubTotalAmount - SubTotalDiscountAmount) * 0.05);
  }
});

test('a coupon ends with its last day, also on a cart', async ({ demo }) => {
  const [customerId, token] = [1008, await demo.signIn(1008)];
  const applied = async () => {
    const { body } = await demo.sendRequest(
      'GET FoodDeliveryShoppingCart/FoodeDeliveryCart',
      { customerId, l: 1, shopTypeId: 1 },
      token,
    );
    // Unlike the other replies read here, the cart arrives as plain JSON under its own name, hence
    // the cast and no decryption.
    const [cart] = (body as unknown as { shoppingCartModel: ShoppingCartModel[] }).shoppingCartModel;
    return !!cart.DiscountBox?.AppliedDiscountsWithCodes?.length;
  };
  await demo.runCommand('customer', 'fills cart', { customerId, dishes: { 133001: 1 } });
  const noon = (ahead: number) => `${CalendarDay.today().plus(ahead)}T12:00`;
  await demo.setClock(noon(7));
  await demo.sendRequest('POST FoodDeliveryShoppingCart/ApplyDiscountCouponCode', { a: 'BLOOM', ...rest }, token);
  expect(await applied()).toBe(true);
  // Nothing touches the cart between the two checks except the clock, so the coupon has to drop
  // out by itself when its last day is over.
  await demo.setClock(noon(8));
  expect(await applied()).toBe(false);
});

test('a file comes in the parts that are asked for, as browsers play a video', async ({ demo, server }) => {
  const s = { Base64: Buffer.from('%PDF-1.4').toString('base64') };
  const token = await demo.signIn(1001);
  const { body } = await demo.sendRequest('POST FoodDeliveryCheckout/UploadCheckoutDocumentWeb', { s }, token);
  // The file has eight bytes, numbered 0 to 7, and both ends of a range are included, so 1-3 is
  // 'PDF'. A negative number counts from the end. A start at 8 lies behind the last byte and gives
  // 416, while an unknown unit is ignored and the whole file is sent.
  for (const [Range, ...expected] of [
    ['bytes=1-3', 206, 'PDF', 'bytes 1-3/8'],
    ['bytes=5-', 206, '1.4', 'bytes 5-7/8'],
    ['bytes=-1', 206, '4', 'bytes 7-7/8'],
    ['bytes=8-', 416, '', 'bytes */8'],
    ['lines=1-2', 200, '%PDF-1.4', null],
  ] as const) {
    const reply = await fetch(`${server}/c1/${body.d}`, { headers: { Range } });
    expect([reply.status, await reply.text(), reply.headers.get('Content-Range')], Range).toEqual(expected);
  }
});

test('categories are found by their names in the customer’s language', async ({ demo }) => {
  const token = await demo.signIn(1001);
  await demo.sendRequest('POST Common/SetLanguage', { r: 2 }, token);
  const search = { a: '12.9716', c: '77.5946', d: '1', r: 'fideos' };
  const { body } = await demo.sendRequest('POST Catalog/SearchCategoryProductsVendor', search, token);
  // 'fideos' is a word of the Spanish category name, so a search through names in another language
  // would miss it.
  expect(decrypt(body.g)).toContain('"Ramen y sopas de fideos"');
});
