import { Service, inject } from '@angular/core';
import { Observable, catchError, firstValueFrom, from, retry, tap, type MonoTypeOperatorFunction } from 'rxjs';
import {
  documentStore,
  type DocumentStore,
  type Query,
  type StoredDocument,
  type StoreFailure,
} from '../../platform/document-store.ts';
import type { ChatMessage, ConversationWithUser } from '../../records/support.ts';
import { BaseApiProvider } from '../../services/server/base-api-provider.ts';
import { AppVariables } from '../../utility/app-variables.ts';
import { unsent } from '../../utility/asking/failures.ts';

/** A document with its id. */
export type Found<T> = Omit<StoredDocument, 'data'> & { data: T };

/** The two ids that lead to a conversation. */
export interface OpenedTopic {
  TopicDocumentId: string;
  ConversationId: string;
}

/** Follows a live result past every loss of the connection. `lost` hears of each. */
export function persistently<T>(lost?: (failure: unknown) => void): MonoTypeOperatorFunction<T> {
  return (live) => live.pipe(tap({ error: lost }), retry({ delay: 2000 }));
}

const conversations = (topicId: number | string) => `User_Topic/${topicId}/ConversationWithUsers`;
const messages = (conversationId: string) => `Conversations/${conversationId}/Messages`;

/** The store of the chats. Live results come at once and after every change, until they fail or nobody listens. */
@Service()
export class ChatService {
  private readonly baseApi = inject(BaseApiProvider);
  private readonly values = inject(AppVariables);

  /** The customer's conversations with a provider under a topic: one, or none yet. */
  getTopicCountByUserAndTopic(
    topicId: number | string,
    partnerId: number | string,
  ): Observable<Found<ConversationWithUser>[]> {
    const where = { CustomerId: Number(this.values.customerId), PartnerId: Number(partnerId) };
    return this.live(conversations(topicId), { where });
  }

  /** Opens the conversation, or finds the one that is there. */
  async createUserTopic(topicId: number | string, partnerId: number | string): Promise<OpenedTopic> {
    const [CustomerId, PartnerId] = [Number(this.values.customerId), Number(partnerId)];
    const known = () => firstValueFrom(this.getTopicCountByUserAndTopic(topicId, partnerId));
    const [found] = await known();
    if (found) return { TopicDocumentId: found.id, ConversationId: found.data.ConversationId };
    const TopicDocumentId = `${CustomerId}_${PartnerId}`;
    const ConversationId = `${topicId}_${TopicDocumentId}`;
    const counts = { CustomerUnReadCount: 0, PartnerUnReadCount: 0 };
    const conversation: ConversationWithUser = { ...counts, CustomerId, PartnerId, ConversationId };
    const path = `${conversations(topicId)}/${TopicDocumentId}`;
    await this.write((store) => store.set(path, { ...conversation })).catch(async (failure) => {
      if (!(await known()).length) throw failure; // else another device was quicker
    });
    return { TopicDocumentId, ConversationId };
  }

  /** The provider's own application counts what is new there. */
  updateTopicUnReadCount(_topicId: number | string, _topicDocumentId: string): void {}

  /** Oldest first. */
  getConversationMessages(conversationId: string): Observable<Found<ChatMessage>[]> {
    return this.live(messages(conversationId), { orderBy: 'SendDateTime' });
  }

  /** The customer has read everything. If that is not heard, the next message tells it again. */
  clearUnReadCountForTopic(topicId: number | string, topicDocumentId: string): void {
    const path = `${conversations(topicId)}/${topicDocumentId}`;
    void this.write((store) => store.update(path, { CustomerUnReadCount: 0 })).catch(() => undefined);
  }

  // ---- single messages

  /** Written once more, a message takes its own place. */
  setMessage(conversationId: string, id: string, message: ChatMessage): Promise<void> {
    return this.write((store) => store.set(`${messages(conversationId)}/${id}`, { ...message }));
  }

  removeMessage(conversationId: string, id: string): Promise<void> {
    return this.write((store) => store.remove(`${messages(conversationId)}/${id}`));
  }

  private write(act: (store: DocumentStore) => Promise<void>): Promise<void> {
    return firstValueFrom(from(this.store().then(act)).pipe(catchError(this.explain)));
  }

  /** A login that has ended here has ended everywhere. */
  private readonly explain = (failure: StoreFailure) =>
    this.baseApi.handleError({ status: failure.status ?? 0, error: unsent(failure) });

  private store(): Promise<DocumentStore> {
    return documentStore(() => this.values.loginToken);
  }

  private live<T>(collection: string, query: Query): Observable<Found<T>[]> {
    const live = new Observable<Found<T>[]>((listener) => {
      let stop: (() => void) | undefined;
      const next = (found: StoredDocument[]) => listener.next(found as unknown as Found<T>[]);
      const failed = (failure: unknown) => listener.error(failure);
      this.store().then((store) => {
        if (!listener.closed) stop = store.watch(collection, query, next, failed);
      }, failed);
      return () => stop?.();
    });
    return live.pipe(catchError(this.explain));
  }
}
