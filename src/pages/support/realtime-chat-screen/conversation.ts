import { DestroyRef, Injectable, inject, signal } from '@angular/core';
import { Subscription, firstValueFrom } from 'rxjs';
import { MessageTypes } from '../../../common/enums.ts';
import { timeoutsMs } from '../../../platform/request.ts';
import { isRunning, runNamed } from '../../../platform/running-elsewhere.ts';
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

/** After this time, an upload that another device has started can't be running any more. */
const maxUploadMs = 2 * timeoutsMs.file;

const uploadName = (messageId: string) => `chat upload ${messageId}`;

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
        for (const message of found) if (message.data.InProgress) void this.removeIfAbandoned(message);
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

  async removeMessage(id: string): Promise<void> {
    await this.chat.removeMessage(this.openedTopic!.ConversationId, id);
    this.forgetUpload(id);
  }

  /**
   * Runs an upload, and remembers it until `forgetUpload` or `removeMessage` is called. If that doesn't happen, because
   * the application was closed or the connection was lost, the "uploading" message is removed later.
   */
  runUpload(messageId: string, upload: () => Promise<void>): Promise<void> {
    return runNamed(uploadName(messageId), () => {
      this.rememberUpload(messageId);
      return upload();
    });
  }

  forgetUpload(messageId: string): void {
    const others = this.runningUploads().filter((id) => id !== messageId);
    this.common.keep('runningUploads', others.length ? others : undefined);
  }

  /** Removes an "uploading" message if its upload was interrupted, and tells the customer. */
  private async removeIfAbandoned({ data: { SendDateTime, SenderId }, id }: ChatDocument<ChatMessage>): Promise<void> {
    if (SenderId !== this.loggedInUserId || (await isRunning(uploadName(id)))) return;
    const isOld = SendDateTime instanceof Date && this.now().getTime() - SendDateTime.getTime() > maxUploadMs;
    // A finished upload is forgotten before it stops running, so one that is still remembered was interrupted.
    if (!isOld && !this.runningUploads().includes(id)) return;
    this.forgetUpload(id); // before the next result arrives, so that the customer is told only once
    await this.removeMessage(id).then(
      () => this.common.showErrorToast(this.common.getLanguageResoureString('file.unsent')),
      () => this.rememberUpload(id),
    );
  }

  private runningUploads(): string[] {
    return this.common.stored('runningUploads') ?? [];
  }

  private rememberUpload(messageId: string): void {
    this.common.keep('runningUploads', [...this.runningUploads(), messageId]);
  }
}
