import { DestroyRef, Injectable, inject, signal } from '@angular/core';
import { Subscription, firstValueFrom } from 'rxjs';
import { MessageTypes } from '../../../common/enums.ts';
import type { ChatMessage } from '../../../records/support.ts';
import { AppApiService } from '../../../services/server/app-api.service.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { isAnswered } from '../../../utility/asking/failures.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { Attempt } from '../../../utility/messages/messages.ts';
import { AppLanguageValues } from '../../../utility/texts/app-language-values.ts';
import { ChatService, persistently, type Found, type OpenedTopic } from '../chat.service.ts';
import { Draft } from './draft.ts';

export interface TalkQuery {
  topicId: string;
  partnerId: string;
  /** Both are absent as long as there is no conversation. */
  conversationId?: string;
  topicDocumentId?: string;
}

type Said = Pick<ChatMessage, 'Content' | 'type'> & Partial<ChatMessage>;

/** No file takes longer on its way. One that has not arrived by then was given up when its application ended. */
const longestUploadMs = 60 * 60 * 1000;

/** The conversation on the screen: what is said there, and how the customer says something. */
@Injectable()
export class Talk {
  private readonly api = inject(AppApiService);
  private readonly chat = inject(ChatService);
  private readonly common = inject(CommonUtility);
  private readonly labels = inject(AppLanguageValues);
  private readonly values = inject(AppVariables);

  readonly loggedInUserId = Number(this.values.customerId);
  /** Undefined until the store has answered for the first time. */
  readonly conversationMsgs = signal<readonly Found<ChatMessage>[] | undefined>(undefined);
  /** Why it does not open. */
  readonly failure = signal<{ reason: unknown } | undefined>(undefined);
  readonly draft = new Draft({
    send: ({ id, text: Content }) => this.say(id, { type: MessageTypes.text, Content }),
    keep: (left) => {
      const unsent = { ...this.common.stored('unsentMessages'), [this.opened!.ConversationId]: left };
      this.common.keep('unsentMessages', unsent);
    },
  });

  readonly sending = new Attempt();

  private topicId = '';
  private partnerId = 0;
  private opened?: OpenedTopic;
  /** Another one with every visit, and when it ends. */
  private visit = 0;
  private subscription = new Subscription();

  constructor() {
    inject(DestroyRef).onDestroy(() => this.leave());
  }

  async open({ conversationId, partnerId, topicDocumentId, topicId }: TalkQuery): Promise<void> {
    const visit = ++this.visit;
    this.topicId = topicId;
    this.partnerId = Number(partnerId);
    this.failure.set(undefined);
    try {
      this.opened ??=
        conversationId && topicDocumentId
          ? { ConversationId: conversationId, TopicDocumentId: topicDocumentId }
          : await this.chat.createUserTopic(topicId, partnerId);
    } catch (reason) {
      return this.failure.set({ reason });
    }
    if (visit !== this.visit) return; // or messages would count as read that nobody sees
    this.draft.restore(this.common.stored('unsentMessages')?.[this.opened.ConversationId]);
    this.getMessagesByConversationId(this.opened);
  }

  private getMessagesByConversationId({ ConversationId, TopicDocumentId }: OpenedTopic): void {
    this.subscription.unsubscribe();
    this.subscription = this.chat
      .getConversationMessages(ConversationId)
      .pipe(persistently((reason) => this.failure.set({ reason })))
      .subscribe((found) => {
        this.chat.clearUnReadCountForTopic(this.topicId, TopicDocumentId);
        this.draft.notice(found);
        this.conversationMsgs.set(found);
        found.filter((message) => this.isAbandoned(message)).forEach(({ id }) => void this.takeBack(id).catch(() => 0));
      });
  }

  leave(): void {
    this.visit++;
    const isSignedIn = Number(this.values.customerId) === this.loggedInUserId; // else nothing may stay here
    if (this.opened && isSignedIn) this.draft.keep();
    this.subscription.unsubscribe();
  }

  /** Writes a message, and tells the provider when it says something new. */
  async say(id: string, said: Said): Promise<void> {
    const parties = { SenderId: this.loggedInUserId, ReceiverId: this.partnerId };
    const message = { ...parties, InProgress: false, SendDateTime: this.now(), ...said };
    const { ConversationId, TopicDocumentId } = this.opened!;
    await this.chat.setMessage(ConversationId, id, message);
    if (message.InProgress) return;
    this.chat.updateTopicUnReadCount(this.topicId, TopicDocumentId);
    void firstValueFrom(this.api.sentChatMessageNotification(this.partnerId)).catch(() => undefined);
  }

  /** Messages stand in the order of their times: those of a device whose clock is wrong would go between the others. */
  now(): Date {
    return new Date(Date.now() + this.values.operatorAhead);
  }

  tellFailure(failure: unknown): void {
    if (isAnswered(failure)) return;
    const text = 'Sending failed, please try again later';
    this.common.showErrorToast(this.labels.find(text) ?? text);
  }

  takeBack(id: string): Promise<void> {
    return this.chat.removeMessage(this.opened!.ConversationId, id);
  }

  private isAbandoned({ data: { InProgress, SendDateTime, SenderId } }: Found<ChatMessage>): boolean {
    const isOld = SendDateTime instanceof Date && this.now().getTime() - SendDateTime.getTime() > longestUploadMs;
    return InProgress && isOld && SenderId === this.loggedInUserId;
  }
}
