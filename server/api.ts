/*
 * Takes an API call from the HTTP request to its answer. The call is noted in the journal, the
 * caller is found by token, the body is read and decoded, and the handler with the matching name
 * runs with a context made for this call. Refusals become translated replies, while other errors
 * are turned into a bare HTTP status or a short error. The journal entry is shared along the way
 * and filled in step by step, so the order of the steps decides what it shows after a failure.
 */
import type { IncomingMessage } from 'node:http';
import { accountDeletion } from './actions/account-deletion.ts';
import { account } from './actions/account.ts';
import type { Actions, Context } from './actions/action.ts';
import { bookingCart } from './actions/booking-cart.ts';
import { bookingProviders } from './actions/booking-providers.ts';
import { bookings } from './actions/bookings.ts';
import { chat } from './actions/chat.ts';
import { files } from './actions/files.ts';
import { foodCart } from './actions/food-cart.ts';
import { foodCheckout } from './actions/food-checkout.ts';
import { location } from './actions/location.ts';
import { notifications } from './actions/notifications.ts';
import { orders } from './actions/orders.ts';
import { payouts } from './actions/payouts.ts';
import { priorityPackages } from './actions/priority-packages.ts';
import { profile } from './actions/profile.ts';
import { providerDashboard } from './actions/provider-dashboard.ts';
import { services } from './actions/services.ts';
import { shell } from './actions/shell.ts';
import { shopCart } from './actions/shop-cart.ts';
import { shopCheckout } from './actions/shop-checkout.ts';
import { shopOrders } from './actions/shop-orders.ts';
import { shop } from './actions/shop.ts';
import { storefront } from './actions/storefront.ts';
import { subscriptionCheckout } from './actions/subscription-checkout.ts';
import { subscriptionOptions } from './actions/subscription-options.ts';
import { subscriptions } from './actions/subscriptions.ts';
import { supportActions } from './actions/support.ts';
import { topUps } from './actions/top-ups.ts';
import { topics } from './actions/topics.ts';
import { vendor } from './actions/vendor.ts';
import { wallet } from './actions/wallet.ts';
import { contract, isPersonal, type ActionName } from './contract.ts';
import { currencyOfCountry } from './data/countries.ts';
import { maxBytes, readRequest, readBody } from './envelope.ts';
import { withDeviceSettings } from './market/account/customers.ts';
import type { Market } from './market/market.ts';
import { reduceReply, type ReplyCompleteness } from './reply-completeness.ts';
import { BadRequest, Http400Refusal, NoAccess, Refusal } from './refusal.ts';
import { preferredLanguage, isLanguage, translate, type LanguageId } from './texts.ts';

/**
 * Handlers are found by method and path, such as "GET Enquiry/GetTopicReport". If two groups had
 * the same name, the later one would silently win.
 */
const actions: Actions = {
  ...account,
  ...accountDeletion,
  ...bookingProviders,
  ...bookingCart,
  ...chat,
  ...files,
  ...bookings,
  ...foodCart,
  ...foodCheckout,
  ...location,
  ...notifications,
  ...orders,
  ...payouts,
  ...priorityPackages,
  ...profile,
  ...providerDashboard,
  ...services,
  ...shell,
  ...shop,
  ...shopCart,
  ...shopCheckout,
  ...shopOrders,
  ...storefront,
  ...subscriptionOptions,
  ...subscriptionCheckout,
  ...subscriptions,
  ...supportActions,
  ...topics,
  ...topUps,
  ...vendor,
  ...wallet,
};

export interface Answer {
  status: number;
  body?: unknown;
}

/** A decrypted request in the journal, which tests read. */
export interface JournalEntry {
  method: string;
  action: string;
  token: string;
  /**
   * Stays unset for guests, for prepared answers and for calls that fail before the request has
   * been read.
   */
  customerId?: number;
  /** Id of the country whose site got the request. */
  countryId: number;
  /**
   * Remains undefined if the call fails before or while the request is read.
   */
  request: unknown;
  /**
   * Is 0 while the call is still running.
   */
  status: number;
}

export interface ApiCall {
  countryId: number;
  siteUrl: string;
  /** The path of the action, such as "Customer/PostLogin". */
  path: string;
  query: URLSearchParams;
  httpRequest: IncomingMessage;
  /** The answer that a test has prepared for this call. */
  preparedAnswer?: Answer;
  completeness: ReplyCompleteness;
}

/**
 * Runs one call and records it. Errors from `runAction` become answers here, so callers get a
 * status instead of a rejected promise.
 */
export async function answerCall(call: ApiCall, market: Market, journal: JournalEntry[]): Promise<Answer> {
  const { countryId, httpRequest, path } = call;
  const method = httpRequest.method ?? 'GET';
  // The token is what follows "Basic ", taken as it is without Base64 decoding. A missing header
  // or another scheme gives an empty token, which means a guest.
  const token = /^Basic (.+)$/.exec(httpRequest.headers.authorization ?? '')?.[1] ?? '';
  const entry: JournalEntry = { method, action: path, token, countryId, request: undefined, status: 0 };
  // Added before the action runs, so that failed calls appear too. The later changes reach the
  // journal because it holds this same object.
  journal.push(entry);
  const answer = await runAction(call, `${method} ${path}`, entry, market).catch(errorAnswer);
  entry.status = answer.status;
  return answer;
}

async function runAction(call: ApiCall, name: string, entry: JournalEntry, market: Market): Promise<Answer> {
  // The cast below depends on this check: from here on, the name is known to be in the contract.
  if (!(name in contract)) throw new BadRequest(`Nobody knows the action "${name}".`);
  const actionName = name as ActionName;
  // Comes before the body is read, because the size limit depends on the caller. It also refuses
  // an ended login without reading the body. A prepared answer needs no caller.
  const account = call.preparedAnswer ? undefined : findCaller(actionName, entry.token, market);
  const body = await readBody(call.httpRequest, account || call.preparedAnswer ? maxBytes.customer : maxBytes.guest);
  const request = await readRequest(actionName, call.query, body, call.httpRequest.headers['content-type']);
  // Set before a prepared answer is returned, so that tests can see what was sent in those calls
  // as well.
  entry.request = request;

  if (call.preparedAnswer) return call.preparedAnswer;
  entry.customerId = account?.id;
  const handler = actions[actionName];
  // The contract may name actions that no group implements. They get 501, whereas an unknown name
  // gets 400.
  if (!handler) return { status: 501, body: { errors: { Error: [`"${name}" is not served yet.`] } } };
  // The request's own language comes first, then the accept-language header, then the language of
  // the account. If none of them is known, it is 1.
  const language = languageOf(
    request,
    preferredLanguage(call.httpRequest.headers['accept-language']) ?? account?.language,
  );
  // A currency kept for the session wins over that of the site's country.
  const currency = market.customers.currencyOfSession(entry.token) ?? currencyOfCountry(call.countryId);
  const customer = account && withDeviceSettings(account, { currency, language });
  const context: Context = {
    market,
    customer,
    language,
    currency,
    countryId: call.countryId,
    site: call.siteUrl,
    token: entry.token,
    headers: call.httpRequest.headers,
    // A getter, so guests are refused at the moment a handler reads `member`, even by
    // destructuring it in its parameters. Handlers that guests may use must read `customer`
    // instead. Spreading the context would trigger the getter too.
    get member() {
      if (!customer) throw new NoAccess(401);
      return customer;
    },
  };
  try {
    const reply = await handler(request as never, context);
    const isRecord = typeof reply === 'object' && reply !== null && !Array.isArray(reply);
    // The empty `e` stands before the spread, so a handler can set its own. Arrays and plain
    // values get no `e`, since spreading would change their shape.
    return {
      status: 200,
      body: reduceReply(actionName, request, isRecord ? { e: '', ...reply } : reply, call.completeness),
    };
  } catch (refusal) {
    if (!(refusal instanceof Refusal)) throw refusal;
    const text = translate(refusal.texts, language, ...refusal.values);
    // Has to come before the general case, which would answer this refusal with 200.
    if (refusal instanceof Http400Refusal) return { status: 400, body: { errors: { [refusal.errorName]: [text] } } };
    // The extra fields come last so that they can replace `Status`. The locked wallet in
    // `FundTransfer` uses this to send -1 instead of 0.
    return { status: 200, body: { Status: 0, e: text, ...refusal.extraFields } };
  }
}

/**
 * Returns the customer of a login token, or undefined for a guest. If the login has ended or the account was deleted,
 * personal actions are refused. All other actions treat the customer as a guest.
 */
function findCaller(action: ActionName, token: string, market: Market) {
  if (!isPersonal(action)) {
    try {
      // An exception for a token is swallowed here, because an action that isn't personal also
      // works without a customer.
      return market.customers.byToken(token);
    } catch {
      return undefined;
    }
  }
  const customer = market.customers.byToken(token);
  // An empty token passes as a guest, even for a personal action. Such a caller is refused later,
  // when the handler reads `member`.
  if (token && !customer) throw new NoAccess(401);
  return customer;
}

/** The language that the request asks for, or the fallback if it names no known language. */
function languageOf(request: unknown, fallback: LanguageId = 1): LanguageId {
  const { l, languageId, lid } = (request ?? {}) as Record<string, unknown>;
  // The first field that is present decides. If `l` holds something that is no language, the other
  // two aren't tried and the fallback applies.
  const requestedId = l ?? languageId ?? lid;
  return isLanguage(requestedId) ? (Number(requestedId) as LanguageId) : fallback;
}

/**
 * Turns an exception into an HTTP answer. Malformed JSON or a broken percent-encoding raises
 * SyntaxError or URIError and counts as the caller's mistake, with the message in the body. For an
 * unexpected error the details go to the console, and the caller sees nothing but 500.
 */
export function errorAnswer(failure: unknown): Answer {
  if (failure instanceof NoAccess) return { status: failure.status };
  if (failure instanceof BadRequest || failure instanceof SyntaxError || failure instanceof URIError) {
    return { status: 400, body: { errors: { Error: [failure.message] } } };
  }
  const isCancelled = (failure as { code?: string }).code === 'ECONNRESET'; // the caller has closed the connection
  if (!isCancelled) console.error(failure);
  return { status: 500 };
}
