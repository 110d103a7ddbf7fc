/*
 * Stores the chats between customers and providers as documents in the market's chat database. Two
 * people have one conversation document for each topic, which holds their ids and unread counts,
 * and their messages lie in a collection of their own. Sending a message writes both in one
 * change, so a conversation has to exist before a message goes into it. The customer's unread
 * count is part of the conversation document, while the count of new messages for a provider lives
 * only in memory.
 */
import { msPerMinute } from '../../../src/common/durations.ts';
import { MessageTypes } from '../../../src/common/enums.ts';
import support from '../../data/life/support.json' with { type: 'json' };
import type { Fields } from '../../hosted/documents.ts';
import { Refusal } from '../../refusal.ts';
import { escapeHtml, inEachLanguage, translate } from '../../texts.ts';
import type { Customer } from '../account/customers.ts';
import type { Market } from '../market.ts';
import { conversationsPath, pathsOf, type Conversation } from './chat-rules.ts';

/** The content of a message: a text, or the URL of a file. */
export interface ChatContent {
  text?: string;
  /**
   * Counts as text if it is left out.
   */
  type?: MessageTypes;
  fileUrl?: string;
}

const unknownConversationText = [
  'We couldn’t find that conversation.',
  'No encontramos esa conversación.',
  'لم نجد هذه المحادثة.',
] as const;

const newMessageText = [
  '{0} has written to you. Open your booking to answer in the chat.',
  '{0} te ha escrito. Abre tu reserva para responder en el chat.',
  'كتب إليك {0}. افتح حجزك للرد في المحادثة.',
] as const;

function messageFields(
  { customerId, providerId }: Conversation,
  isFromProvider: boolean,
  content: ChatContent,
  sentAt: number,
): Fields {
  const personIds = [customerId, providerId];
  // For customer 1001 and provider 1201, a message from the provider gets SenderId 1201 and
  // ReceiverId 1001.
  const [SenderId, ReceiverId] = isFromProvider ? personIds.reverse() : personIds;
  const { fileUrl, text = '', type = MessageTypes.text } = content;
  const file = fileUrl ? { FileUrl: fileUrl } : {};
  // The time is wrapped as `$date` because clients expect each field to be a plain value or a date
  // in this form.
  return { Content: text, SenderId, ReceiverId, type, InProgress: false, SendDateTime: { $date: sentAt }, ...file };
}

export class Chats {
  /**
   * `ofProvider` goes through these topics, so a conversation whose topic isn't listed here would
   * not be found.
   */
  readonly topics = support.chatTopics;
  private readonly market: Market;
  /** By provider id: how many messages have come since the provider last had the page `/providers` open. */
  private readonly newMessageCounts = new Map<number, number>();

  /**
   * Reads the clock and writes to the chat database at once, so the market needs both before it
   * creates this object.
   */
  constructor(market: Market) {
    this.market = market;
    for (const { account: providerId, customer: customerId, messages, topic: topicId, unread } of support.chats) {
      const conversation = { topicId, customerId, providerId };
      // Comes before the messages, because `addMessage` only updates a part of the conversation
      // document. The demo messages pass no counts, so `unread` stays as it is set here.
      this.createConversation(conversation, unread);
      for (const { at, from, picture, text } of messages) {
        const content = picture
          ? { type: MessageTypes.image, fileUrl: `/c1/pictures/thing/${picture}.webp` }
          : { text };
        this.addMessage(conversation, from === 'provider', content, market.clock.parseMoment(at));
      }
    }
  }

  /** The conversations of a provider, with the number of messages that the customer hasn't read. */
  ofProvider(providerId: number): (Conversation & { unread: number })[] {
    // Conversations are stored by topic, so this takes one query for each topic and joins the
    // results.
    return this.topics.flatMap(({ id: topicId }) =>
      this.market.chatDatabase
        .find({ collection: conversationsPath(topicId), where: { PartnerId: providerId } })
        .map(({ data }) => ({
          topicId,
          customerId: Number(data['CustomerId']),
          providerId,
          unread: Number(data['CustomerUnReadCount']),
        })),
    );
  }

  messages(conversation: Conversation): Fields[] {
    // Message ids are random and say nothing about the order, so the messages are sorted by the
    // time they were sent.
    const found = this.market.chatDatabase.find({
      collection: pathsOf(conversation).messagesPath,
      orderBy: 'SendDateTime',
    });
    return found.map(({ data }) => data);
  }

  /** Sends a message from the provider to the customer. Only the first unread message causes a notification. */
  sendAsProvider(conversation: Conversation, content: ChatContent): void {
    const { conversationPath } = pathsOf(conversation);
    // A new conversation starts with 0 unread messages, so the first message makes it 1 and
    // notifies the customer. If 3 are unread already, the count becomes 4 and no notification is
    // sent.
    const stored = this.market.chatDatabase.get(conversationPath) ?? this.createConversation(conversation);
    const CustomerUnReadCount = Number(stored['CustomerUnReadCount']) + 1;
    if (CustomerUnReadCount === 1) this.notifyCustomer(conversation);
    this.addMessage(conversation, true, content, this.market.clock.now(), { CustomerUnReadCount });
  }

  private notifyCustomer({ customerId, providerId }: Conversation): void {
    // The name is escaped before it goes into the message. It is left empty if no provider has
    // this account.
    const name = escapeHtml(this.market.providers.byAccount(providerId)?.name ?? '');
    const message = inEachLanguage((language) => translate(newMessageText, language, name));
    this.market.notifications.notify(customerId, message);
  }

  /** Adds messages that the two people wrote in turn, one each minute. */
  addMessages(conversation: Conversation, texts: readonly string[]): void {
    const { clock, chatDatabase } = this.market;
    const { messagesPath } = pathsOf(conversation);
    this.createConversation(conversation);
    // The customer begins, and the provider has every second text. With three texts, the messages
    // are dated three, two and one minutes before now, so they keep their order and none lies in
    // the future.
    const messages = texts.map((text, index) =>
      messageFields(conversation, index % 2 > 0, { text }, clock.now() - (texts.length - index) * msPerMinute),
    );
    // The position of a text is its message id. Another call for the same conversation therefore
    // writes to the same paths, starting at 0.
    chatDatabase.change(...messages.map((data, index) => ({ path: `${messagesPath}/${index}`, data })));
  }

  /** Counts a new message for a provider, after a customer has written one. */
  notifyProvider({ id }: Customer, providerId: number): void {
    // A customer can raise the count only of a provider with whom they have a conversation,
    // whatever its topic.
    const isKnown = this.ofProvider(providerId).some(({ customerId }) => customerId === id);
    if (!isKnown) throw new Refusal(unknownConversationText);
    this.newMessageCounts.set(providerId, this.countNewMessages(providerId) + 1);
  }

  countNewMessages(providerId: number): number {
    return this.newMessageCounts.get(providerId) ?? 0;
  }

  resetNewMessageCount(providerId: number): void {
    // A missing entry counts as 0.
    this.newMessageCounts.delete(providerId);
  }

  /**
   * Writes the whole document, including both counts, and returns its fields so that the caller
   * needn't read them back.
   */
  private createConversation(conversation: Conversation, CustomerUnReadCount = 0): Fields {
    const { conversationPath, id: ConversationId } = pathsOf(conversation);
    const personIds = { CustomerId: conversation.customerId, PartnerId: conversation.providerId };
    const data = { ...personIds, ConversationId, CustomerUnReadCount, PartnerUnReadCount: 0 };
    this.market.chatDatabase.change({ path: conversationPath, data });
    return data;
  }

  private addMessage(
    conversation: Conversation,
    isFromProvider: boolean,
    content: ChatContent,
    sentAt: number,
    counts: Fields = {},
  ): void {
    const { conversationPath, messagesPath } = pathsOf(conversation);
    const data = messageFields(conversation, isFromProvider, content, sentAt);
    // The second change is partial, so it leaves the ids and any count that isn't in `counts`
    // alone.
    this.market.chatDatabase.change(
      { path: `${messagesPath}/${crypto.randomUUID()}`, data },
      { path: conversationPath, data: counts, isPartial: true },
    );
  }
}
