import { Service, inject } from '@angular/core';
import {
  Observable,
  catchError,
  firstValueFrom,
  from,
  fromEvent,
  race,
  retry,
  tap,
  timer,
  type MonoTypeOperatorFunction,
} from 'rxjs';
import {
  openDocumentStore,
  type DocumentStore,
  type Query,
  type StoredDocument,
  type StoreFailure,
} from '../../platform/document-store.ts';
import type { ChatMessage, ConversationWithUser } from '../../records/support.ts';
import { BaseApiProvider } from '../../services/server/base-api-provider.ts';
import { AppVariables } from '../../utility/app-variables.ts';
import { toConnectionError } from '../../utility/asking/failures.ts';

export type ChatDocument<T> = Omit<StoredDocument, 'data'> & { data: T };

export interface OpenedTopic {
  TopicDocumentId: string;
  ConversationId: string;
}

const longestPauseMs = 30_000;

/**
 * Subscribes again two seconds after an observable has failed, and later after each further failure, or as soon as the
 * connection is back. `onFailure` is called at each failure.
 */
export function resubscribeOnFailure<T>(onFailure?: (failure: unknown) => void): MonoTypeOperatorFunction<T> {
  return (source) => source.pipe(tap({ error: onFailure }), retry({ delay: nextAttempt, resetOnSuccess: true }));
}

const nextAttempt = (_failure: unknown, attempt: number) =>
  race(timer(Math.min(1000 * 2 ** attempt, longestPauseMs)), fromEvent(window, 'online'));

const conversationsPath = (topicId: number | string) => `User_Topic/${topicId}/ConversationWithUsers`;
const messagesPath = (conversationId: string) => `Conversations/${conversationId}/Messages`;

/**
 * Reads and writes the documents of the chat database. The observables emit the current documents at once, and again
 * after every change.
 */
@Service()
export class ChatService {
  private readonly baseApi = inject(BaseApiProvider);
  private readonly values = inject(AppVariables);

  /** Finds the conversation of the customer with a provider about a topic. The list is empty if there is none yet. */
  getTopicCountByUserAndTopic(
    topicId: number | string,
    partnerId: number | string,
  ): Observable<ChatDocument<ConversationWithUser>[]> {
    const where = { CustomerId: Number(this.values.customerId), PartnerId: Number(partnerId) };
    return this.watch(conversationsPath(topicId), { where });
  }

  /** Returns the ids of the conversation, and creates it if there is none yet. */
  async createUserTopic(topicId: number | string, partnerId: number | string): Promise<OpenedTopic> {
    const [CustomerId, PartnerId] = [Number(this.values.customerId), Number(partnerId)];
    const findExisting = () => firstValueFrom(this.getTopicCountByUserAndTopic(topicId, partnerId));
    const [found] = await findExisting();
    if (found) return { TopicDocumentId: found.id, ConversationId: found.data.ConversationId };
    const TopicDocumentId = `${CustomerId}_${PartnerId}`;
    const ConversationId = `${topicId}_${TopicDocumentId}`;
    const unreadCounts = { CustomerUnReadCount: 0, PartnerUnReadCount: 0 };
    const conversation: ConversationWithUser = { ...unreadCounts, CustomerId, PartnerId, ConversationId };
    const path = `${conversationsPath(topicId)}/${TopicDocumentId}`;
    await this.write((store) => store.create(path, { ...conversation })).catch(async (failure) => {
      if (!(await findExisting()).length) throw failure; // otherwise another device has just created it
    });
    return { TopicDocumentId, ConversationId };
  }

  /** Called after each sent message. Does nothing: the provider's application counts its unread messages itself. */
  updateTopicUnReadCount(_topicId: number | string, _topicDocumentId: string): void {}

  getConversationMessages(conversationId: string): Observable<ChatDocument<ChatMessage>[]> {
    return this.watch(messagesPath(conversationId), { orderBy: 'SendDateTime' });
  }

  /** Marks all messages as read. A failure is ignored, because this is repeated when the next message arrives. */
  clearUnReadCountForTopic(topicId: number | string, topicDocumentId: string): void {
    const path = `${conversationsPath(topicId)}/${topicDocumentId}`;
    void this.write((store) => store.update(path, { CustomerUnReadCount: 0 })).catch(() => undefined);
  }

  /** Writes a message, or replaces the existing message with the same id. */
  setMessage(conversationId: string, id: string, message: ChatMessage): Promise<void> {
    return this.write((store) => store.set(`${messagesPath(conversationId)}/${id}`, { ...message }));
  }

  removeMessage(conversationId: string, id: string): Promise<void> {
    return this.write((store) => store.remove(`${messagesPath(conversationId)}/${id}`));
  }

  private write(operation: (store: DocumentStore) => Promise<void>): Promise<void> {
    return firstValueFrom(from(this.store().then(operation)).pipe(catchError(this.handleFailure)));
  }

  /** Handles a failure of the database like one of the server: if the login has ended, the sign-in page opens. */
  private readonly handleFailure = (failure: StoreFailure) =>
    this.baseApi.handleError({ status: failure.status ?? 0, error: toConnectionError(failure) });

  private store(): Promise<DocumentStore> {
    return openDocumentStore(() => this.values.loginToken);
  }

  private watch<T>(collection: string, query: Query): Observable<ChatDocument<T>[]> {
    const results = new Observable<ChatDocument<T>[]>((listener) => {
      let stop: (() => void) | undefined;
      const onResults = (found: StoredDocument[]) => listener.next(found as unknown as ChatDocument<T>[]);
      const onFailure = (failure: unknown) => listener.error(failure);
      this.store().then((store) => {
        if (!listener.closed) stop = store.watch(collection, query, onResults, onFailure);
      }, onFailure);
      return () => stop?.();
    });
    return results.pipe(catchError(this.handleFailure));
  }
}
