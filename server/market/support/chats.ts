import { msPerMinute } from '../../../src/common/durations.ts';
import { MessageTypes } from '../../../src/common/enums.ts';
import support from '../../data/life/support.json' with { type: 'json' };
import type { Fields } from '../../hosted/documents.ts';
import { Refusal } from '../../refusal.ts';
import type { Customer } from '../account/customers.ts';
import type { Market } from '../market.ts';
import { conversationsPath, pathsOf, type Talk } from './chat-rules.ts';

/** What somebody says: words, or the address of a file. */
export interface Words {
  text?: string;
  type?: MessageTypes;
  fileUrl?: string;
}

const unknownTalk = [
  'We couldn’t find that conversation.',
  'No encontramos esa conversación.',
  'لم نجد هذه المحادثة.',
] as const;

function message({ customerId, providerId }: Talk, isProvider: boolean, words: Words, at: number): Fields {
  const parties = [customerId, providerId];
  const [SenderId, ReceiverId] = isProvider ? parties.reverse() : parties;
  const { fileUrl, text = '', type = MessageTypes.text } = words;
  const file = fileUrl ? { FileUrl: fileUrl } : {};
  return { Content: text, SenderId, ReceiverId, type, InProgress: false, SendDateTime: { $date: at }, ...file };
}

/** What customers and providers write to each other. */
export class Chats {
  readonly topics = support.chatTopics;
  private readonly market: Market;
  /** By provider: messages of which the application has told since somebody last looked. */
  private readonly notices = new Map<number, number>();

  constructor(market: Market) {
    this.market = market;
    for (const { account, customer, messages, topic, unread } of support.chats) {
      const talk = { topicId: topic, customerId: customer, providerId: account };
      this.open(talk, unread);
      for (const { at, from, picture, text } of messages) {
        const words = picture ? { type: MessageTypes.image, fileUrl: `/c1/pictures/thing/${picture}.webp` } : { text };
        this.add(talk, from === 'provider', words, market.clock.parseMoment(at));
      }
    }
  }

  /** Conversations of a provider, each with what is known of it. */
  ofProvider(providerId: number): (Talk & { unread: number })[] {
    return this.topics.flatMap(({ id: topicId }) =>
      this.market.documents
        .find({ collection: conversationsPath(topicId), where: { PartnerId: providerId } })
        .map(({ data }) => ({
          topicId,
          customerId: Number(data['CustomerId']),
          providerId,
          unread: Number(data['CustomerUnReadCount']),
        })),
    );
  }

  messages(talk: Talk): Fields[] {
    const found = this.market.documents.find({ collection: pathsOf(talk).messages, orderBy: 'SendDateTime' });
    return found.map(({ data }) => data);
  }

  /** The provider writes; the customer has one message more to read. */
  answer(talk: Talk, words: Words): void {
    const { conversation } = pathsOf(talk);
    const known = this.market.documents.get(conversation) ?? this.open(talk);
    const CustomerUnReadCount = Number(known['CustomerUnReadCount']) + 1;
    this.add(talk, true, words, this.market.clock.now(), { CustomerUnReadCount });
  }

  /** What each of the two has said in turn, once a minute. */
  fill(talk: Talk, texts: readonly string[]): void {
    const { clock, documents } = this.market;
    const { messages } = pathsOf(talk);
    this.open(talk);
    const said = texts.map((text, index) =>
      message(talk, index % 2 > 0, { text }, clock.now() - (texts.length - index) * msPerMinute),
    );
    documents.change(...said.map((data, index) => ({ path: `${messages}/${index}`, data })));
  }

  /** The application tells a provider that somebody has written. */
  notify({ id }: Customer, providerId: number): void {
    const isKnown = this.ofProvider(providerId).some(({ customerId }) => customerId === id);
    if (!isKnown) throw new Refusal(unknownTalk);
    this.notices.set(providerId, this.noticesOf(providerId) + 1);
  }

  noticesOf(providerId: number): number {
    return this.notices.get(providerId) ?? 0;
  }

  readNotices(providerId: number): void {
    this.notices.delete(providerId);
  }

  private open(talk: Talk, CustomerUnReadCount = 0): Fields {
    const { conversation, id: ConversationId } = pathsOf(talk);
    const parties = { CustomerId: talk.customerId, PartnerId: talk.providerId };
    const data = { ...parties, ConversationId, CustomerUnReadCount, PartnerUnReadCount: 0 };
    this.market.documents.change({ path: conversation, data });
    return data;
  }

  private add(talk: Talk, isProvider: boolean, words: Words, at: number, counts: Fields = {}): void {
    const { conversation, messages } = pathsOf(talk);
    this.market.documents.change(
      { path: `${messages}/${crypto.randomUUID()}`, data: message(talk, isProvider, words, at) },
      { path: conversation, data: counts, isPartial: true },
    );
  }
}
