/*
 * Builds the HTML for playing a provider: a list of providers, and a page with the conversations
 * of one of them. conversationsHtml makes the part that changes. It is used for the first display
 * by providerPage and again for each live update, so both look the same. Names and messages are
 * escaped here, because the browser inserts the updates as HTML.
 */
import type { Provider } from '../data/services.ts';
import { fullName } from '../market/account/customers.ts';
import type { Market } from '../market/market.ts';
import { pathsOf, type Conversation } from '../market/support/chat-rules.ts';
import { escapeHtml, formatDateTime } from '../texts.ts';
import type { Fields } from './documents.ts';

/**
 * The title is escaped here, but the body is inserted as it is and must be finished HTML.
 */
const pageHtml = (title: string, body: string) => `<!doctype html>
<html lang="en">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<title>${escapeHtml(title)}</title>
<style>
  body { max-width: 46rem; margin: 2rem auto; padding: 0 1rem; font: 1rem/1.5 system-ui, sans-serif; }
  nav a { display: block; padding: .5rem 0; border-bottom: 1px solid #ddd; }
  [aria-current] { font-weight: 600; }
  ol { padding: 0; list-style: none; }
  li { width: fit-content; max-width: 80%; margin: .5rem 0; padding: .5rem .75rem; border-radius: .75rem; background: #f1f1ee; overflow-wrap: anywhere; }
  .own { margin-inline-start: auto; background: #dff0e7; }
  small { display: block; color: #555; }
  form { position: sticky; bottom: 0; display: flex; gap: .5rem; padding: .75rem 0; background: #fff; }
  input { flex: 1; min-width: 0; }
  input, button { padding: .5rem .75rem; font: inherit; }
</style>
<h1>${escapeHtml(title)}</h1>
${body}
`;

/** The list of all providers. Those with the most conversations come first. */
export function providersPage({ chats, providers }: Market): string {
  const rows = providers.all.map(({ account, name }) => {
    const conversationCount = chats.ofProvider(account).length;
    const newCount = chats.countNewMessages(account);
    // Gives "1 conversation" or "3 conversations, 2 new". The second part is left out if nothing
    // is new.
    const countText = `${conversationCount} ${conversationCount === 1 ? 'conversation' : 'conversations'}${newCount ? `, ${newCount} new` : ''}`;
    return {
      conversationCount,
      link: `<a href="/providers/${account}">${escapeHtml(name)}<small>${countText}</small></a>`,
    };
  });
  // Sorting is stable, so providers with equally many conversations stay in the order of
  // `providers.all`.
  rows.sort((one, other) => other.conversationCount - one.conversationCount);
  return pageHtml(
    'Providers',
    `<p>Whose customers do you answer?</p><nav>${rows.map(({ link }) => link).join('')}</nav>`,
  );
}

/**
 * A chat message as HTML. The URL of a file becomes a link only if it starts with "http" or "/", so that it can't run a
 * script.
 */
function messageHtml({ Content, FileUrl, InProgress, type }: Fields): string {
  // A message in progress is handled first and shows just its type, whatever else it contains.
  if (InProgress) return `<i>${escapeHtml(String(type))} on its way</i>`;
  if (!FileUrl) return escapeHtml(String(Content ?? ''));
  const url = escapeHtml(String(FileUrl));
  return /^(https?:\/)?\/\w/.test(url) ? `<a href="${url}" rel="noreferrer">${url}</a>` : url;
}

/** The part of the page that is updated live: the list of conversations, and the messages of the open conversation. */
export function conversationsHtml(
  { account }: Provider,
  openConversationId: string | null,
  { chats, customers }: Market,
): string {
  const conversations = chats.ofProvider(account);
  const nameOf = ({ customerId, topicId }: Conversation) => {
    const customer = customers.byId(customerId);
    // Each conversation must belong to a topic in `chats.topics`, otherwise reading its name
    // fails. A missing customer is allowed and is called "Somebody".
    const topic = chats.topics.find(({ id }) => id === topicId)!;
    return escapeHtml(`${customer ? fullName(customer) : 'Somebody'}: ${topic.name}`);
  };
  const links = conversations.map((conversation) => {
    const { id } = pathsOf(conversation);
    // The link has only a query, so it keeps the path of the page that shows it. This works for
    // live updates too, because the browser resolves it against the page and not against the /live
    // URL.
    return `<a href="?talk=${id}"${id === openConversationId ? ' aria-current="page"' : ''}>${nameOf(conversation)}</a>`;
  });
  const conversation = conversations.find((one) => pathsOf(one).id === openConversationId);
  // Without an open conversation, or with an id that isn't this provider's, only the list is
  // returned.
  if (!conversation) return `<nav>${links.join('') || 'Nobody has written yet.'}</nav>`;
  const messages = chats.messages(conversation).map((message) => {
    // Dates are stored as `{ $date }`. A message without one gets 0, the start of 1970, instead of
    // failing.
    const { $date = 0 } = (message['SendDateTime'] ?? {}) as { $date?: number };
    // "Own" means written by the provider, whose side the visitor plays.
    const ownClass = message['SenderId'] === account ? ' class="own"' : '';
    return `<li${ownClass}>${messageHtml(message)}<small>${formatDateTime($date, 1)}</small>`;
  });
  const readStatus = conversation.unread ? `${conversation.unread} of yours not read yet` : 'All read';
  return `<nav>${links.join('')}</nav><ol>${messages.join('')}</ol><p role="status">${readStatus}</p>`;
}

export function providerPage(provider: Provider, openConversationId: string | null, market: Market): string {
  // The live updates replace everything inside `main`. The form is therefore added after it, so
  // that an update doesn't delete a half-typed answer.
  const content = `<p><a href="/providers">All providers</a></p><main>${conversationsHtml(provider, openConversationId, market)}</main>`;
  const form = `<form method="post"><input name="text" aria-label="Your answer" autocomplete="off" required autofocus>
<button>Send</button></form>`;
  // The live URL keeps the query, so the updates show the same open conversation. A sent answer
  // isn't added by the script: it appears when the change in the database triggers the next
  // update. Without an open conversation there is no form, hence the `?.` in the script.
  return pageHtml(
    provider.name,
    `${content}${openConversationId ? form : ''}
<script>
  const main = document.querySelector('main');
  const scrollToEnd = () => scrollTo(0, document.body.scrollHeight);
  new EventSource(location.pathname + '/live' + location.search).onmessage = ({ data }) => {
    main.innerHTML = JSON.parse(data);
    scrollToEnd();
  };
  document.querySelector('form')?.addEventListener('submit', (event) => {
    event.preventDefault();
    const form = event.target;
    fetch(location.href, { method: 'POST', body: new URLSearchParams(new FormData(form)) }).then(() => form.reset());
  });
  scrollToEnd();
</script>`,
  );
}
