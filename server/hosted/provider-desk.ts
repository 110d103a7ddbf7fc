/*
 * Handles the URLs under /providers: the list, the page of one provider, its live updates and the
 * answers posted from it. A posted answer goes into the chats, and a change in their database
 * makes the open live connections send fresh HTML.
 */
import type { IncomingMessage, ServerResponse } from 'node:http';
import { readBody } from '../envelope.ts';
import type { Market } from '../market/market.ts';
import { pathsOf } from '../market/support/chat-rules.ts';
import { providerPage, providersPage, conversationsHtml } from './provider-page.ts';

const send = (response: ServerResponse, page: string) =>
  response.writeHead(200, { 'Content-Type': 'text/html; charset=utf-8', 'Cache-Control': 'no-store' }).end(page);

/**
 * Serves the pages on which a visitor plays a provider and answers customers. Returns false if the URL belongs to
 * another page.
 */
export async function serveProviders(
  request: IncomingMessage,
  response: ServerResponse,
  url: URL,
  market: Market,
): Promise<boolean> {
  const { chats, chatDatabase, providers } = market;
  // "/providers/12/live" gives account "12" and live "/live". Other paths leave both undefined,
  // and the account becomes NaN.
  const [, account, live] = /^\/providers(?:\/(\d+)(\/live)?)?$/.exec(url.pathname) ?? [];
  const provider = providers.byAccount(Number(account));
  if (url.pathname === '/providers') {
    send(response, providersPage(market));
    return true;
  }
  if (!provider) return false;

  const openConversationId = url.searchParams.get('talk');
  if (request.method === 'POST') {
    const text = new URLSearchParams((await readBody(request)).toString()).get('text');
    // Searches this provider's conversations alone, so an id from another provider finds nothing.
    const conversation = chats.ofProvider(provider.account).find((one) => pathsOf(one).id === openConversationId);
    if (conversation && text) chats.sendAsProvider(conversation, { text });
    // After a 303, the browser fetches the page with GET, so reloading doesn't send the answer
    // again.
    response.writeHead(303, { Location: url.pathname + url.search }).end();
  } else if (live) {
    response.writeHead(200, { 'Content-Type': 'text/event-stream', 'Cache-Control': 'no-store' });
    const sendUpdate = () => {
      chats.resetNewMessageCount(provider.account);
      // JSON escapes line breaks, which keeps the HTML on one data line. The empty line ends the
      // event.
      response.write(`data: ${JSON.stringify(conversationsHtml(provider, openConversationId, market))}\n\n`);
    };
    sendUpdate();
    // Removes the listener when the browser disconnects. Otherwise each closed page would leave
    // one behind.
    response.on('close', chatDatabase.onChange(sendUpdate));
  } else {
    send(response, providerPage(provider, openConversationId, market));
  }
  return true;
}
