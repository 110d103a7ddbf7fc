/*
 * Checks on the running demo server that customers can't reach one another's data. The first test
 * takes a table of actions, creates something of the owner's for each, and requires that a
 * stranger who names it gets the same reply as for an id that doesn't exist, and changes nothing.
 * The second sends requests that name another customer and requires that the login alone decides
 * whose data is used. Both build their requests from the server's contract, so an action added
 * there is tested as soon as the server answers it.
 */
import { decrypt } from '../server/cipher.ts';
import { contract, type ActionName } from '../server/contract.ts';
import { CalendarDay } from '../src/common/calendar-day.ts';
import { type Demo, expect, test } from './fixtures.ts';

/**
 * The owner's data is asked for with the stranger's login. The fixed ids in the table below have
 * to belong to the owner, or the last check of the first test fails.
 */
const [owner, stranger] = [1001, 1002];

const tomorrow = CalendarDay.today().plus(1).toString();

/**
 * Filling the cart returns a list of numbers. One dish was put in, so the first number serves as
 * the id of its cart line.
 */
const cartLine = async (demo: Demo) =>
  (await demo.runCommand<number[]>('customer', 'fills cart', { customerId: owner, dishes: { 101002: 1 } }))[0];

const goodsLine = async (demo: Demo) =>
  (await demo.runCommand<number[]>('customer', 'fills goods cart', { customerId: owner, goods: { 3001: 2 } }))[0];

const stars = { QualityRating: 5, PriceRating: 5, DeliveryTimeFrameRating: 5, CommunicationRating: 5 };
const review = { ...stars, ReviewText: 'Good', DeliveryReviewText: 'Good' };
const place = { CountryId: 1, StateProvinceId: 101, CityId: 10101, ZipPostalCodeId: 460001 };
const person = { FirstName: 'Tomas', LastName: 'Weir', PhoneNumber: '1' };
const Address = { ...place, ...person, Tag: 'Mine', Address1: 'Left', Address2: '1 Quay' };

/** Uploads a checkout document of the owner, and gives both customers a cart that needs one. */
async function checkoutDocument(demo: Demo): Promise<string> {
  // The stranger's cart gets the same dish and an address of its own, so that a refused checkout
  // is due to the document and not to an empty cart.
  for (const [customerId, addressId] of [
    [owner, 2001],
    [stranger, 2005],
  ]) {
    await demo.runCommand('customer', 'fills cart', { customerId, dishes: { 113003: 1 } });
    await demo.runCommand('customer', 'changes cart', { customerId, addressId });
  }
  // The three bytes are those with which a JPEG file begins, so the content agrees with the type
  // that the data URL states.
  const s = { Base64: `data:image/jpeg;base64,${Buffer.from([0xff, 0xd8, 0xff]).toString('base64')}` };
  return (
    await demo.sendRequest('POST FoodDeliveryCheckout/UploadCheckoutDocumentWeb', { s }, await demo.signIn(owner))
  ).body.d;
}

/** Uploads a payment receipt of the owner. */
async function receipt(demo: Demo): Promise<string> {
  const s = { Base64: `data:image/jpeg;base64,${Buffer.from([0xff, 0xd8, 0xff]).toString('base64')}` };
  const { body } = await demo.sendRequest('POST EWallet/AddMoneyBankTransferProofWeb', { s }, await demo.signIn(owner));
  // The reply's content is encrypted JSON in r, unlike that of the checkout upload above, whose d
  // is used as it comes.
  return (JSON.parse(decrypt(body.r)) as { PictureId: string }).PictureId;
}
const bank = {
  BankName: 'Harbour Savings Bank',
  BranchName: 'Old Town',
  ChequeDDNo: 'T-1',
  ChequeDDDate: '01-02-2024',
};
const topUp = { Amount: '120', Remark: 'Weekend', Paymode: 'Payments.BankTransfer', ...bank };

/** Uploads a file of the owner for a ticket that isn't sent yet. */
async function ticketFile(demo: Demo): Promise<number> {
  const s = { Base64: Buffer.from('SOUP10').toString('base64'), FileName: 'coupon.txt' };
  // The file's id comes back in c, unencrypted, and is turned into a number for the AttachmentId
  // of the ticket.
  return Number(
    (await demo.sendRequest('POST Tickets/PostUploadAttachmentWeb', { s }, await demo.signIn(owner))).body.c,
  );
}
const ticket = { DepartmentId: 1901, Subject: 'Lost', Enquiry: 'Where is it?' };

/** Gives the owner and the stranger a service cart each, and returns the owner's order number. */
async function serviceCart(demo: Demo): Promise<number> {
  // Both carts hold the same visit, so the stranger's differs from the owner's just in its
  // customer and address.
  const visit = { providerId: 1101, serviceId: 1701, days: 3 };
  await demo.runCommand('customer', 'chooses service', { ...visit, customerId: stranger, addressId: 2005 });
  return demo.runCommand('customer', 'chooses service', { ...visit, customerId: owner, addressId: 2001 });
}

/** Uploads a picture as the owner. */
async function upload<Reply>(demo: Demo, action: string, field: string, more: Record<string, string> = {}) {
  // Content-Type is left out on purpose: fetch sets it for a FormData body, with the boundary that
  // the server needs to split the parts. Further values for an action travel as headers, such as
  // the order number of a photograph.
  const headers = { Authorization: `Basic ${await demo.signIn(owner)}`, ...more };
  const body = new FormData();
  body.append(field, new Blob([new Uint8Array([0xff, 0xd8, 0xff])]));
  return (await (await fetch(`${demo.address}/c1/api/${action}`, { method: 'POST', headers, body })).json()) as Reply;
}

/** Uploads a photograph to the owner's service cart. */
async function photograph(demo: Demo): Promise<number> {
  // The photograph belongs to a service cart, so the cart is created first and its number goes
  // along with the upload.
  const cart = { tempParentOrderNo: String(await serviceCart(demo)) };
  const { a } = await upload<{ a: string }>(demo, 'ServiceOrders/UploadOrderAttachment', 'image', cart);
  return (JSON.parse(decrypt(a)) as { Id: number }).Id;
}

/** Uploads a picture for a return request of the owner. */
const returnPicture = async (demo: Demo) =>
  (await upload<{ l: string }>(demo, 'ReturnRequest/UploadFileReturnRequest', 'file')).l;
const sendBack = { ReturnRequestReasonId: '1', ReturnRequestActionId: '1', AvailableQuntity: ['4003501_1'] };

const days = { StartDateString: '01-02-2050', EndDateString: '3-02-2050' };

/** A subscription of five lunches from next week on. */
const plan = (AddressId: Id) => ({
  ProductId: 137008,
  StartDate: new Date(Date.now() + 7 * 86_400_000).toISOString(),
  SubscriptionScheduleTypeId: 1,
  SelectedDays: '2,3,4,5,6',
  SubscriptionSlotId: 6203,
  SubscriptionTenureId: 6118,
  Quantity: 1,
  AddressId,
});

/**
 * An order for a subscription names a quote, so one is fetched first for the owner's plan and
 * address. The stranger then tries to order with that QuoteId.
 */
async function quote(demo: Demo): Promise<string> {
  const token = await demo.signIn(owner);
  const { body } = await demo.sendRequest('POST Subscription/GetReviewSubscriptionInfo', { c: plan(2001) }, token);
  return (JSON.parse(decrypt(body.r)) as { QuoteId: string }).QuoteId;
}

type Id = number | string;
/**
 * The first part is an id that the owner already has, or a function that creates one after the
 * reset. The second builds the request around any id, so that the same request can be sent with
 * the owner's id and with an unknown one.
 */
type Row = [own: Id | ((demo: Demo) => Promise<Id>), request: (id: Id) => Record<string, unknown>];
/**
 * The type can't demand a row for each action that needs one, as the record is partial. The first
 * test compares the keys with the contract when it runs.
 */
type Rows = Partial<Record<ActionName, Row>>;

/** Creates a request of the owner to delete the account. */
async function deletion(demo: Demo): Promise<number> {
  const token = await demo.signIn(owner);
  // The reply to the new request isn't used for its id. The id is read with a second call, which
  // lists the request that now exists.
  await demo.sendRequest('POST Customer/DeleteAccountRequest', { c: owner, l: 1, r: 3, a: 'moved' }, token);
  const { body } = await demo.sendRequest('GET Customer/GetDeleteAccountRequest', { id: owner, lid: 1, rid: 3 }, token);
  return (JSON.parse(decrypt(body.r)) as { Id: number }).Id;
}

/**
 * Most booking actions take the order number inside a record. GetBookingStatusTracking takes it
 * directly as a, and so has its own function.
 */
const aboutBooking = (orderNo: Id) => ({ a: { orderNo } });
/**
 * The date is worked out when the tests load, so the new booking date lies in the future whenever
 * they run.
 */
const inThreeDays = new Date(Date.now() + 3 * 24 * 3_600_000).toISOString();
const bookingRows: Rows = {
  'POST VendorOrderService/GetBookingDetails': [50020, aboutBooking],
  'POST VendorOrderService/GetBookingServiceDetails': [50020, aboutBooking],
  'POST VendorOrderService/GetOrderServiceBookingAttachment': [50020, aboutBooking],
  'POST VendorOrderService/GetServiceBookingReviews': [50020, aboutBooking],
  'POST VendorOrderService/GetVendorOrderServiceHoliday': [50020, aboutBooking],
  'POST VendorOrderService/GetBookingStatusTracking': [50020, (a) => ({ a })],
  'POST VendorOrderService/RescheduleBooking': [
    50020,
    (orderNo) => ({ a: { OrderNo: 0, BookingDate: inThreeDays, orderNo } }),
  ],
  'POST VendorOrderService/CancelServiceBooking': [50020, (OrderNo) => ({ a: { OrderNo, CancellationReason: 'Ill' } })],
  'POST VendorOrderService/SubmitServiceReview': [50012, (orderNo) => ({ s: { ...review, orderNo } })],
};

/**
 * The actions whose request names data of a customer. Each has a function that creates such data for the owner, and the
 * request for it.
 */
const rows: Rows = {
  ...bookingRows,
  'POST Customer/CancelDeleteAccountRequest': [deletion, (e) => ({ e })],
  'POST Customer/DeleteAddress': [2002, (c) => ({ c })],
  'POST Customer/SetCustomerDefaultAddress': [2002, (s) => ({ s })],
  'POST customer/PostEditAddress': [2002, (c) => ({ c, s: { Address } })],
  'POST FoodDeliveryCheckout/SelectBillingAddress': [2002, (a) => ({ a, i: a })],
  'POST FoodDeliveryCheckout/VerifyAddress': [2002, (SelectedAddressId) => ({ a: { SelectedAddressId } })],
  'POST ShoppingCart/AddProductToCart_Catalog': [
    goodsLine,
    (ShoppingCartItemId) => ({ a: { productId: 3001, shoppingCartTypeId: 1, quantity: -1, ShoppingCartItemId } }),
  ],
  'POST checkout/SelectBillingAddress': [2002, (a) => ({ a, i: a })],
  'GET ShoppingCart/RemoveProductFromCart': [cartLine, (id) => ({ shoppingCartItemModelId: id })],
  'POST FoodDeliveryShoppingCart/AddProductToCart_Catalog': [
    cartLine,
    (ShoppingCartItemId) => ({ a: { productId: 101002, quantity: -1, ShoppingCartItemId } }),
  ],
  'POST FoodDeliveryCheckout/Checkout': [
    checkoutDocument,
    (CheckoutFileUrl) => ({ a: { CheckoutFileUrl, PaymentMethodSystemName: 'Payments.CashOnDelivery' } }),
  ],
  'POST FoodDeliveryCheckout/PlacedOrderNotifications': [40067, (o) => ({ o })],
  'POST FoodDeliveryOrder/Details': [40046, (o) => ({ o })],
  'POST DeliveryAgentOrder/TrackDeliveryAgent': [40065, (i) => ({ i })],
  'POST FoodDeliveryOrder/CancelOrderPreview': [40067, (o) => ({ o })],
  'POST FoodDeliveryOrder/CancelOrder': [40067, (o) => ({ o })],
  'GET FoodDeliveryOrder/CancelOrder': [40067, (orderId) => ({ orderId })],
  'GET FoodDeliveryOrder/GetPdfInvoice': [40046, (orderId) => ({ orderId })],
  'POST FoodDeliveryOrder/SubmitOrderReview': [40046, (orderId) => ({ s: { AddOrderReview: { ...review, orderId } } })],
  'POST ServiceBooking/addDataToCart': [
    2002,
    (AddressId) => ({
      a: { PartnerId: 1101, ServiceId: 1701, SelectedDatewiseSlot: [{ Date: tomorrow }], BookingType: 2, AddressId },
    }),
  ],
  'POST ServiceOrders/AddServicesIntoCart': [
    serviceCart,
    (TempParentOrderNo) => ({ a: { TempParentOrderNo, PartnerId: 1101, ServiceIds: [1702] } }),
  ],
  'POST ServiceOrders/DeleteOrderAttachmentImage': [photograph, (a) => ({ a })],
  'POST Subscription/GetReviewSubscriptionInfo': [2001, (id) => ({ c: plan(id) })],
  'POST Subscription/CustomerSubscription': [
    quote,
    (QuoteId) => ({ c: { QuoteId, PaymentMethodSystemName: 'Payments.CashOnDelivery' } }),
  ],
  'POST Subscription/CustomerSubscriptionNotifications': [60003, (o) => ({ o })],
  'POST Tickets/GetTicketDetail': [7018, (s) => ({ s })],
  'POST Tickets/PostResponse': [7018, (TicketId) => ({ s: { TicketId, Body: 'Here I am', AttachmentId: 0 } })],
  'POST Tickets/PostAddNewTicket': [ticketFile, (AttachmentId) => ({ s: { ...ticket, AttachmentId } })],
  'POST Order/Details': [40035, (c) => ({ c })],
  'POST Order/ShipmentDetails': [4610, (c) => ({ c })],
  'GET Order/CancelOrder': [40063, (orderId) => ({ orderId })],
  'GET Order/GetPdfInvoice': [40035, (orderId) => ({ orderId })],
  'POST Order/SubmitOrderReview': [40035, (orderId) => ({ s: { AddOrderReview: { ...review, orderId } } })],
  'GET Order/GetDownloadFile': [returnPicture, (downloadId) => ({ downloadId })],
  'POST ReturnRequest/ReturnRequest': [40035, (c) => ({ c })],
  'POST ReturnRequest/ReturnRequestSubmit': [40035, (OrderId) => ({ s: { ...sendBack, OrderId } })],
  'GET Notifications/DeleteNotification': [9001, (notificationId) => ({ notificationId })],
  'POST EWallet/EwalletEncashRequestCancle': [8101, (s) => ({ s })],
  'POST EWallet/CancelAddMoneyRequest': [8001, (s) => ({ s })],
  'POST EWallet/EWalletMemberAddMoney': [receipt, (pictureId) => ({ s: { ...topUp, pictureId } })],
  'POST Subscription/CancelCustomerSubscriptionPreview': [60016, (c) => ({ c })],
  'POST Subscription/CancelCustomerSubscription': [60016, (c) => ({ c })],
  'GET Subscription/GetCustomerVacation': [60005, (id) => ({ id })],
  'POST Subscription/SetCustomerVacation': [60016, (SubscriptionId) => ({ s: { ...days, SubscriptionId } })],
  'POST Subscription/CancelCustomerVacation': [60005, (s) => ({ s })],
};

/**
 * The names under which the contract's requests carry a customer's id. Some actions use c for
 * another id, such as that of an address; their rows give c themselves, and completeRequest then
 * leaves it alone.
 */
const customerKeys = ['c', 'cid', 'customerId', 'CustomerId'];

/** Completes a request. The customer's id, if it isn't given, is that of `claimed`. */
const completeRequest = (action: ActionName, given: Record<string, unknown>, claimed = owner) =>
  Object.fromEntries(
    contract[action].split(' ').flatMap((part) => {
      // Splits a part of the contract's form. A plain "a" gives the key a; "a*{Item}" also gives
      // the record Item, and "a*{}" an empty record name. The pattern matches even an empty text,
      // so exec can't return null here.
      const [, key, isSealed, record] = /^(\w*)(\*\{(\w*)\})?/.exec(part)!;
      // Given values come first, even under a customer key. In the row for DeleteAddress, c is the
      // address 2002 and must not be replaced by the claimed customer.
      if (key in given) return [[key, given[key]]];
      // This comes before the test for "?", so a customer id is sent even where the contract makes
      // it optional. Otherwise the second test would not name a customer there.
      if (customerKeys.includes(key)) return [[key, claimed]];
      // Sealed content without a record name claims the customer as well, and asks for the first
      // ten entries. With a record name it is just that record, empty.
      const content = record ? { [record]: {} } : { CustomerId: claimed, cid: claimed, StartIndex: 0, Length: 10 };
      // Optional parts are left out. A plain required part gets 1 as filler, which is enough to
      // make the request complete.
      return part.endsWith('?') ? [] : [[key, isSealed ? content : 1]];
    }),
  );

/** The actions in the contract that the server already answers. */
async function servedActions(demo: Demo, isWanted: (form: string) => boolean): Promise<ActionName[]> {
  // Actions are chosen by their form in the contract, not by name, so the tests follow the
  // contract without a list of their own.
  const wanted = (Object.keys(contract) as ActionName[]).filter((action) => isWanted(contract[action]));
  // The requests go out together and without a login, as just their status matters. Promise.all
  // keeps the order, so replies[index] belongs to wanted[index]. They may leave traces, but both
  // tests reset the demo before they look at an action.
  const replies = await Promise.all(wanted.map((action) => demo.sendRequest(action, completeRequest(action, {}))));
  // 501 means "not implemented" in HTTP. Any other status, refusals included, shows that the
  // server knows the action.
  return wanted.filter((_, index) => replies[index].status !== 501);
}

// A reply that differed for an existing id would tell a stranger that the id is in use, so the
// replies must be equal and not merely both refusals.
test('somebody else’s things are as unknown as those that never were', async ({ demo }) => {
  const actionsWithIds = await servedActions(demo, (form) => form.includes('#'));
  // The comparison works both ways: an action with an id but no row fails, and so does a row whose
  // action the contract no longer marks or the server doesn't answer.
  expect(Object.keys(rows).toSorted(), 'The table has a row for each of these actions').toEqual(
    actionsWithIds.toSorted(),
  );
  for (const [action, [own, request]] of Object.entries(rows) as [ActionName, Row][]) {
    // Each action starts from the same data, because earlier ones delete, cancel or pay for what
    // later ones need.
    await demo.reset();
    const id = typeof own === 'function' ? await own(demo) : own;
    // Both logins are made before the first snapshot, so that signing in doesn't show up as a
    // change.
    const [token, ownToken] = [await demo.signIn(stranger), await demo.signIn(owner)];
    const ask = (as: string, what: Id) => demo.sendRequest(action, completeRequest(action, request(what)), as);

    // The id 7 stands for something that doesn't exist. Its request comes before the snapshot, so
    // that whatever it changes isn't blamed on the next one.
    const unknown = await ask(token, 7);
    const before = await demo.marketState();
    // Soft expectations let the loop go on, so one run reports the failures of all actions.
    expect.soft(await ask(token, id), `${action} for somebody else`).toEqual(unknown);
    const after = await demo.marketState();
    // The state is compared line by line at equal positions, and an added line counts as a change
    // because it has no counterpart.
    const changes = after.filter((line, index) => line !== before[index]);
    expect.soft(changes, `${action} changes something`).toEqual([]);
    // The control: for the owner, the reply or the state must differ from the stranger's outcome.
    // Without it, a request that is malformed and refused for everybody would pass the checks
    // above and prove nothing.
    const isServed =
      JSON.stringify([await ask(ownToken, id), await demo.marketState()]) !== JSON.stringify([unknown, after]);
    expect.soft(isServed, `${action} for the owner`).toBe(true);
  }
});

test('a request is its login’s, whatever customer it names', async ({ demo }) => {
  // Runs one action from fresh data with the stranger's login, while the request claims to be from
  // another customer. The reset makes two outcomes comparable.
  const outcome = async (action: ActionName, claimed: number) => {
    await demo.reset();
    const reply = await demo.sendRequest(action, completeRequest(action, {}, claimed), await demo.signIn(stranger));
    // GUIDs and times in milliseconds (13 digits) differ from run to run, so they are cut out
    // before the states are compared.
    const state = (await demo.marketState()).map((line) => line.replace(/[\da-f-]{36}|\d{13}/g, ''));
    return { reply, state };
  };
  // Splitting at everything that isn't a word character also finds customer keys inside the braces
  // of a sealed part, not just at the top level.
  for (const action of await servedActions(demo, (form) =>
    form.split(/\W+/).some((key) => customerKeys.includes(key)),
  )) {
    // The same login names customer 7 and then the owner. If the server went by the claimed id,
    // the owner's data would show in the second reply or state.
    const [nobody, other] = [await outcome(action, 7), await outcome(action, owner)];
    expect.soft(other.reply, action).toEqual(nobody.reply);
    const differences = other.state.filter((line, index) => line !== nobody.state[index]);
    expect.soft(differences, `${action} changes the same`).toEqual([]);
  }
});
