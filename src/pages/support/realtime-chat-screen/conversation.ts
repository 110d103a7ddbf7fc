import { DestroyRef, Injectable, inject, signal } from '@angular/core';
import { Subscription, firstValueFrom } from 'rxjs';
import { MessageTypes } from '../../../common/enums.ts';
import type { ChatMessage } from '../../../records/support.ts';
import { AppApiService } from '../../../services/server/app-api.service.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { isHandled } from '../../../utility/asking/failures.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { Attempt } from '../../../utility/messages/messages.ts';
import { AppLanguageValues } from '../../../utility/texts/app-language-values.ts';
import { ChatService, resubscribeOnFailure, type ChatDocument, type OpenedTopic } from '../chat.service.ts';
import { Draft } from './draft.ts';

export interface ConversationQuery {
  topicId: string;
  partnerId: string;
  /** Missing, like `topicDocumentId`, if there is no conversation yet. */
  conversationId?: string;
  topicDocumentId?: string;
}

type MessageContent = Pick<ChatMessage, 'Content' | 'type'> & Partial<ChatMessage>;

/**
 * After this time, an "uploading" message is deleted, because the application was probably closed during the upload.
 */
const maxUploadMs = 60 * 60 * 1000;

@Injectable()
export class Conversation {
  private readonly api = inject(AppApiService);
  private readonly chat = inject(ChatService);
  private readonly common = inject(CommonUtility);
  private readonly labels = inject(AppLanguageValues);
  private readonly values = inject(AppVariables);

  readonly loggedInUserId = Number(this.values.customerId);
  /** Undefined until the messages have loaded. */
  readonly conversationMsgs = signal<readonly ChatDocument<ChatMessage>[] | undefined>(undefined);
  /** The reason why the conversation could not be opened, or its messages could not be loaded. */
  readonly failure = signal<{ reason: unknown } | undefined>(undefined);
  readonly draft = new Draft({
    send: ({ id, text: Content }) => this.writeMessage(id, { type: MessageTypes.text, Content }),
    storeUnsent: (message) => {
      const unsent = { ...this.common.stored('unsentMessages'), [this.openedTopic!.ConversationId]: message };
      this.common.keep('unsentMessages', unsent);
    },
  });

  readonly sending = new Attempt();

  private topicId = '';
  private partnerId = 0;
  private openedTopic?: OpenedTopic;
  /**
   * Increases whenever the page is entered or left, so that `open()` notices if the customer leaves before the reply.
   */
  private visitCount = 0;
  private subscription = new Subscription();

  constructor() {
    inject(DestroyRef).onDestroy(() => this.leave());
  }

  async open({ conversationId, partnerId, topicDocumentId, topicId }: ConversationQuery): Promise<void> {
    const visitCount = ++this.visitCount;
    this.topicId = topicId;
    this.partnerId = Number(partnerId);
    this.failure.set(undefined);
    try {
      this.openedTopic ??=
        conversationId && topicDocumentId
          ? { ConversationId: conversationId, TopicDocumentId: topicDocumentId }
          : await this.chat.createUserTopic(topicId, partnerId);
    } catch (reason) {
      return this.failure.set({ reason });
    }
    if (visitCount !== this.visitCount) return; // the customer has left, so the messages must not count as read
    this.draft.restore(this.common.stored('unsentMessages')?.[this.openedTopic.ConversationId]);
    this.getMessagesByConversationId(this.openedTopic);
  }

  private getMessagesByConversationId({ ConversationId, TopicDocumentId }: OpenedTopic): void {
    this.subscription.unsubscribe();
    this.subscription = this.chat
      .getConversationMessages(ConversationId)
      .pipe(resubscribeOnFailure((reason) => this.failure.set({ reason })))
      .subscribe((found) => {
        this.chat.clearUnReadCountForTopic(this.topicId, TopicDocumentId);
        this.draft.updateArrived(found);
        this.conversationMsgs.set(found);
        found
          .filter((message) => this.isAbandoned(message))
          .forEach(({ id }) => void this.removeMessage(id).catch(() => 0));
      });
  }

  leave(): void {
    this.visitCount++;
    // After the customer has signed out, the text isn't stored, because the next customer could see it.
    const isSignedIn = Number(this.values.customerId) === this.loggedInUserId;
    if (this.openedTopic && isSignedIn) this.draft.storeUnsent();
    this.subscription.unsubscribe();
  }

  /** Writes a message, and notifies the provider unless a file is still being uploaded. */
  async writeMessage(id: string, content: MessageContent): Promise<void> {
    const personIds = { SenderId: this.loggedInUserId, ReceiverId: this.partnerId };
    const message = { ...personIds, InProgress: false, SendDateTime: this.now(), ...content };
    const { ConversationId, TopicDocumentId } = this.openedTopic!;
    await this.chat.setMessage(ConversationId, id, message);
    if (message.InProgress) return;
    this.chat.updateTopicUnReadCount(this.topicId, TopicDocumentId);
    void firstValueFrom(this.api.sentChatMessageNotification(this.partnerId)).catch(() => undefined);
  }

  /**
   * The current time by the server's clock. Messages are sorted by time, so a wrong clock on the device would mix up
   * their order.
   */
  now(): Date {
    return new Date(Date.now() + this.values.serverClockAheadMs);
  }

  showSendFailure(failure: unknown): void {
    if (isHandled(failure)) return;
    const text = 'Sending failed, please try again later';
    this.common.showErrorToast(this.labels.find(text) ?? text);
  }

  removeMessage(id: string): Promise<void> {
    return this.chat.removeMessage(this.openedTopic!.ConversationId, id);
  }

  private isAbandoned({ data: { InProgress, SendDateTime, SenderId } }: ChatDocument<ChatMessage>): boolean {
    const isOld = SendDateTime instanceof Date && this.now().getTime() - SendDateTime.getTime() > maxUploadMs;
    return InProgress && isOld && SenderId === this.loggedInUserId;
  }
}
