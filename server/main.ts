/*
 * Runs one HTTP server for the whole demo. `serve` parses the URL, answers OPTIONS at once and
 * then offers the request to the handlers in a fixed order. A handler returns false to pass the
 * request on, or true once it has taken charge of the response; `serveFile` gets what is left. The
 * handlers work on the market in `demoServer`, so a change made through one is seen by the others.
 * Whatever `serve` throws reaches one `catch`, which turns it into an error answer or cuts the
 * connection.
 */
import { createServer, type IncomingMessage, type ServerResponse } from 'node:http';
import { gzipSync } from 'node:zlib';
import { errorAnswer } from './api.ts';
import people from './data/life/people.json' with { type: 'json' };
import { readBody, parseRecord } from './envelope.ts';
import type { Change } from './hosted/documents.ts';
import { drawFirstPictures, findDrawing } from './hosted/drawings.ts';
import { compareWithStored, serveFile } from './hosted/files.ts';
import { geocode } from './hosted/geocoding.ts';
import { outboxPage } from './hosted/outbox-page.ts';
import { endPayment, paymentPage } from './hosted/payment-gateway.ts';
import { blankPicture, getPicture } from './hosted/pictures.ts';
import { searchPlaces } from './hosted/place-search.ts';
import { serveProviders } from './hosted/provider-desk.ts';
import { pushClient } from './hosted/push-client.ts';
import { byteRange } from './hosted/ranges.ts';
import { roadRoute } from './hosted/road-routes.ts';
import { termsPage } from './hosted/terms-page.ts';
import { findTile } from './hosted/tiles.ts';
import { checkChange, parseQueries, canRead } from './market/support/chat-rules.ts';
import { listen, options } from './port.ts';
import { BadRequest } from './refusal.ts';
import { DemoServer } from './testing.ts';

const demoServer = new DemoServer();

/** The headers that the phone application may send. Without this list, its requests would be blocked. */
const allowedHeaders = [
  ...['Authorization', 'Authorization-Type', 'Content-Type', 'ngrok-skip-browser-warning'],
  // for uploads
  ...['CustomerId', 'fileName', 'FileUrl', 'Id', 'PictureId', 'tempParentOrderNo', 'videoThumbnail'],
];
/**
 * `Date` has to be exposed because scripts from another origin can't read it otherwise, and
 * `serveActions` puts the market's time there.
 */
const crossOriginHeaders = {
  'Access-Control-Allow-Origin': '*',
  'Access-Control-Allow-Headers': allowedHeaders.join(', '),
  'Access-Control-Allow-Methods': 'GET, POST, OPTIONS',
  'Access-Control-Expose-Headers': 'Date',
  'Access-Control-Max-Age': '86400', // otherwise browsers ask for permission again before each request
};

/**
 * Sends a text. Long texts are compressed if the client accepts it. Tests switch this off with the option `plain`, to
 * save time. Browsers may store a text that is public, and it isn't sent again until it changes.
 */
function send(response: ServerResponse, status: number, type: string, text: string, isPublic = false): void {
  if (isPublic) {
    const { ETag, isUnchanged } = compareWithStored(response.req, text);
    response.setHeader('ETag', ETag);
    // A 304 has no body. The text is emptied before the compression check, so that its length of 0
    // also keeps gzip off.
    if (isUnchanged) [status, text] = [304, ''];
  }
  const isCompressed =
    !options.plain && text.length > 1000 && /gzip/.test(String(response.req.headers['accept-encoding']));
  // `no-cache` lets a browser store the text but makes it ask with the ETag before each use, while
  // `no-store` forbids storing. Headers set earlier with `setHeader`, such as `ETag` and `Date`,
  // are sent too.
  response.writeHead(status, {
    ...crossOriginHeaders,
    'Content-Type': type,
    'Cache-Control': isPublic ? 'no-cache' : 'no-store',
    ...(isCompressed && { 'Content-Encoding': 'gzip', Vary: 'Accept-Encoding' }),
  });
  response.end(isCompressed ? gzipSync(text) : text);
}

/**
 * `JSON.stringify(undefined)` gives no string, so an undefined body becomes an empty text. Null is
 * sent as the JSON text "null".
 */
const sendJson = (response: ServerResponse, status: number, body: unknown, isPublic = false): void =>
  send(response, status, 'application/json', body === undefined ? '' : JSON.stringify(body), isPublic);

const sendText = (response: ServerResponse, type: string, text: string): void =>
  send(response, 200, `${type}; charset=utf-8`, text);

/**
 * Answers the actions of the operator's server. Each country has its own site: the URLs of country 1 start with "/c1/".
 */
async function serveActions(request: IncomingMessage, response: ServerResponse, url: URL): Promise<boolean> {
  // "/c1/api//Common/FetchLocaleResources" gives country "1" and the path
  // "Common/FetchLocaleResources", with or without the doubled slash.
  const [, countryId, path] = /^\/c(\d+)\/api\/\/?(.+)$/.exec(url.pathname) ?? [];
  if (!path) return false;
  const siteUrl = `${url.origin}/c${countryId}/`;
  const call = { countryId: Number(countryId), siteUrl, path, query: url.searchParams, httpRequest: request };
  const { status, body } = await demoServer.answer(call);
  // Replaces the date that Node would add, so the client sees the time of the market's clock,
  // which may differ from the real one.
  response.setHeader('Date', new Date(demoServer.market.clock.now()).toUTCString());
  const isPublic = status === 200 && path === 'Common/FetchLocaleResources'; // the application's texts
  // Without a status, the connection is cut with no answer, which the client sees as a network
  // failure. The request still counts as served.
  if (status) sendJson(response, status, body, isPublic);
  else response.destroy();
  return true;
}

async function serveTestControls(request: IncomingMessage, response: ServerResponse, url: URL): Promise<boolean> {
  if (!options.testing || !url.pathname.startsWith('/testing/')) return false;
  const text = (await readBody(request)).toString();
  const input = text ? (JSON.parse(text) as Record<string, unknown>) : {};
  // Undefined becomes null here, so that the reply is valid JSON and not an empty body.
  sendJson(response, 200, (await demoServer.handleTestRequest(url.pathname.slice('/testing/'.length), input)) ?? null);
  return true;
}

/** Serves the document database of the chats to signed-in customers. */
async function serveDocuments(request: IncomingMessage, response: ServerResponse, url: URL): Promise<boolean> {
  if (!url.pathname.startsWith('/hosted/documents')) return false;
  const { customers, chatDatabase } = demoServer.market;
  const token = request.headers.authorization?.replace('Basic ', '') ?? '';
  // This also ends the validity of the login's previous token, and throws if the account was
  // deleted.
  const customer = customers.byToken(token);
  if (!customer) {
    sendJson(response, 401, undefined);
    return true;
  }
  const input = (await readBody(request)).toString();
  if (url.pathname.endsWith('/live')) {
    // The queries are parsed before the headers go out, because a failure can be answered with an
    // error status only until then.
    const queries = parseQueries(input);
    const mayRead = (path: string) => canRead(customer.id, path);
    response.writeHead(200, {
      ...crossOriginHeaders,
      'Content-Type': 'application/x-ndjson',
      'Cache-Control': 'no-store',
    });
    // The login is checked again before each line, and the stream ends once it is over.
    // `isSignedIn` neither throws nor drops a previous token, unlike `byToken`. After a token is
    // renewed and the new one used, a stream opened with the old token ends at its next line.
    const sendLine = (line: string) =>
      void (customers.isSignedIn(token) ? response.write(`${line}\n`) : response.end());
    const stopUpdates = chatDatabase.watchQueries(queries, mayRead, sendLine);
    // The empty line also goes through `sendLine`, so an ended login is noticed within 20 seconds
    // even if no chat changes.
    const keepAliveTimer = setInterval(() => sendLine(''), 20_000); // keeps the connection open
    // Runs when the client leaves and also after `response.end()`. Without it, the watcher and the
    // timer would go on for a closed connection.
    response.on('close', () => {
      stopUpdates();
      clearInterval(keepAliveTimer);
    });
  } else {
    // `checkChange` runs first, so if it throws, the database isn't touched.
    chatDatabase.change(checkChange(chatDatabase, customer.id, parseRecord(input) as unknown as Change));
    sendJson(response, 200, null);
  }
  return true;
}

/** Serves the market's pictures, which are drawn on first use. With the option `plain`, all are blank. */
async function servePictures(response: ServerResponse, url: URL): Promise<boolean> {
  const [, folder, name] = /^\/c\d+\/pictures\/([\w-]+)\/([\w-]+)\.webp$/.exec(url.pathname) ?? [];
  const drawing = folder && findDrawing(folder, name);
  if (!drawing) return false;
  const content = await (options.plain ? blankPicture() : getPicture(...drawing));
  response.writeHead(200, { 'Content-Type': 'image/webp', 'Cache-Control': 'public, max-age=86400' });
  response.end(content);
  return true;
}

/**
 * Serves stored files, also in parts, because browsers request videos in parts. Some clients send two slashes after the
 * country: "/c1//files/".
 */
async function serveStoredFiles(request: IncomingMessage, response: ServerResponse, url: URL): Promise<boolean> {
  const [, path] = /^\/c\d+\/+(files\/.+)$/.exec(url.pathname) ?? [];
  const file = path && demoServer.market.files.find(path);
  if (!file) return false;
  const content = await file.content();
  const range = byteRange(request.headers.range, content.length);
  const byteSpan = range ? `${range.from}-${range.to}` : '*';
  response.writeHead(range ? 206 : range === null ? 416 : 200, {
    ...crossOriginHeaders,
    'Content-Type': file.type,
    'Cache-Control': 'private, no-cache',
    'Accept-Ranges': 'bytes',
    ...(range !== undefined && { 'Content-Range': `bytes ${byteSpan}/${content.length}` }),
  });
  // `to` is the last byte itself, but `subarray` stops before its end index, hence the 1 added.
  response.end(range === null ? undefined : range ? content.subarray(range.from, range.to + 1) : content);
  return true;
}

/** Serves the page of the payment provider. Some clients send two slashes after the country: "/c1//PaymentGateway/". */
async function servePayments(request: IncomingMessage, response: ServerResponse, url: URL): Promise<boolean> {
  if (!/^\/c\d+\/+PaymentGateway\/InitializeOnlinePayment$/.test(url.pathname)) return false;
  const { payments } = demoServer.market;
  const paymentToken = url.searchParams.get('pgString') ?? '';
  // A POST ends the payment and gets JSON; other methods get the page.
  if (request.method === 'POST') {
    sendJson(response, 200, endPayment(payments, paymentToken, (await readBody(request)).toString()));
  } else {
    sendText(response, 'text/html', paymentPage(payments, paymentToken));
  }
  return true;
}

function serveMap(response: ServerResponse, url: URL): boolean {
  if (url.pathname === '/places') {
    sendJson(response, 200, searchPlaces(url.searchParams.get('q') ?? ''));
    return true;
  }
  if (url.pathname === '/maps/api/geocode/json') {
    sendJson(response, 200, geocode(url.searchParams.get('latlng') ?? ''));
    return true;
  }
  // If no route is found, this is still an object, with the code "NoRoute". Only a path of another
  // form goes on to the tiles.
  const route = roadRoute(url.pathname);
  if (route) {
    sendJson(response, 200, route);
    return true;
  }
  const svg = findTile(url.pathname);
  if (!svg) return false;
  const headers = { ...crossOriginHeaders, 'Content-Type': 'image/svg+xml', 'Cache-Control': 'public, max-age=86400' };
  response.writeHead(200, headers).end(svg);
  return true;
}

function serveOtherPaths(request: IncomingMessage, response: ServerResponse, url: URL): boolean {
  const [, environment] = /^\/hosted\/configuration\/(\w+)$/.exec(url.pathname) ?? [];
  if (environment) {
    sendText(response, 'application/json', JSON.stringify(demoServer.configuration(environment)));
    return true;
  }
  if (/^\/c\d+\/+terms\/cancellation-terms-conditions\.html$/.test(url.pathname)) {
    sendText(response, 'text/html', termsPage());
    return true;
  }
  if (url.pathname === '/push/client.js') {
    sendText(response, 'text/javascript', pushClient);
    return true;
  }
  if (url.pathname === '/outbox') {
    const { customer } = demoServer.market.settings;
    if (request.method === 'POST') {
      // Switches both settings together: off if both are on, otherwise on. If just one is on, both
      // are on afterwards.
      customer.OtpEnabled = customer.SignInOtpEnabled = !(customer.OtpEnabled && customer.SignInOtpEnabled);
      // Status 303 makes the browser load the page with GET, so reloading it doesn't switch the
      // codes again.
      response.writeHead(303, { Location: '/outbox' }).end();
    } else {
      sendText(response, 'text/html', outboxPage(demoServer.market));
    }
    return true;
  }
  return false;
}

/**
 * Returns the URL of a request. Refuses a path that doesn't start with exactly one slash, because such a path could
 * lead to another server.
 */
function urlOf({ headers, url: path = '/' }: IncomingMessage): URL {
  // A web server in front of this one tells whether it was asked with HTTPS.
  const scheme = headers['x-forwarded-proto'] === 'https' ? 'https' : 'http';
  const address = `${scheme}://${headers.host ?? 'localhost'}${path}`;
  // Only the start of the path matters, so "/c1//files/" passes. `canParse` turns a malformed host
  // into a `BadRequest`, where `new URL` would throw a `TypeError`.
  if (!/^\/(?!\/)/.test(path) || !URL.canParse(address)) throw new BadRequest('This is no address.');
  return new URL(address);
}

async function serve(request: IncomingMessage, response: ServerResponse): Promise<void> {
  const url = urlOf(request);
  // Browsers send this question without the `Authorization` header, so it is answered before any
  // handler looks for a login.
  if (request.method === 'OPTIONS') return sendJson(response, 204, undefined);
  // The chain stops at the first true, so no second handler writes to the same response. Each
  // async handler needs its `await`: a bare promise counts as true and would end the chain.
  const isServed =
    (await serveActions(request, response, url)) ||
    (await serveTestControls(request, response, url)) ||
    (await serveDocuments(request, response, url)) ||
    (await serveProviders(request, response, url, demoServer.market)) ||
    (await servePictures(response, url)) ||
    (await serveStoredFiles(request, response, url)) ||
    (await servePayments(request, response, url)) ||
    serveMap(response, url) ||
    serveOtherPaths(request, response, url);
  if (!isServed) await serveFile(request, response, url.pathname);
}

// The thumbnail of a video is sent in a header, so headers can be long.
const server = createServer({ maxHeaderSize: 80 * 1024 }, (request, response) => {
  response.setHeader('X-Content-Type-Options', 'nosniff');
  serve(request, response).catch((failure: unknown) => {
    const { body, status } = errorAnswer(failure);
    // Once the headers are out, the status can't change. Cutting the connection shows the client
    // that the answer is incomplete.
    if (response.headersSent) response.destroy();
    else sendJson(response, status, body);
  });
});

const address = `http://localhost:${await listen(server)}`;
console.log(address);
// In testing, the address is the only line printed here, and no pictures are drawn in advance.
// Otherwise the drawing isn't awaited, as the server already listens.
if (!options.testing) {
  const [{ firstName, lastName, userName, password }] = people.people;
  console.log(`Sign in as ${firstName} ${lastName}: ${userName}, password ${password}`);
  console.log(`Codes and mails that the server "sends": ${address}/outbox`);
  console.log(`Providers answer their customers at ${address}/providers`);
  void drawFirstPictures();
}
