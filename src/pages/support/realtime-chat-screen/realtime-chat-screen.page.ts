/*
 * Merges the stored messages of a conversation with the texts and files still being sent into one
 * list for the template. Entering the page opens the conversation named by the query parameters,
 * and leaving it calls leave(). Both Attachments and Conversation are provided by the component,
 * so each page instance has its own. The list is derived from their signals, and a change of its
 * last id triggers the scrolling.
 */
import { Component, computed, effect, inject, untracked, viewChild } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { MessageTypes } from '../../../common/enums.ts';
import { IONIC } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import type { ChatMessage } from '../../../records/support.ts';
import { chatQueryParams } from '../chat-partner.ts';
import { Attachments } from './attachments.ts';
import { ChatComposeComponent } from './compose.component.ts';
import { ChatMessagesComponent, type ShownMessage } from './messages.component.ts';
import { Conversation } from './conversation.ts';

@Component({
  selector: 'app-realtime-chat-screen',
  templateUrl: './realtime-chat-screen.page.html',
  styleUrl: './realtime-chat-screen.page.css',
  imports: [ChatComposeComponent, ChatMessagesComponent, IONIC, SHARED],
  providers: [Attachments, Conversation],
})
export class RealtimeChatScreenPage {
  protected readonly attachments = inject(Attachments);
  protected readonly conversation = inject(Conversation);

  private readonly content = viewChild.required(IonContent);
  private readonly query = chatQueryParams('topicId', 'partnerId');
  protected readonly topicName = computed(() => this.query()['topicName'] ?? '');

  /** The messages of the conversation, followed by those that are being sent. */
  protected readonly allMessages = computed<readonly ShownMessage[]>(() => {
    // With stored ids a and b, an upload b and outgoing texts a and c, the list becomes a, c, b.
    // The upload takes the place of stored b, which keeps its hasFailed state visible, and text a
    // is dropped because its stored copy is there.
    const files = this.attachments.uploads();
    const storedMessages = (this.conversation.conversationMsgs() ?? []).filter(
      ({ id }) => !files.some((file) => file.id === id),
    );
    const texts = this.conversation.draft
      .outgoingMessages()
      .filter(({ id }) => !storedMessages.some((one) => one.id === id));
    return [
      ...storedMessages,
      ...texts.map(({ id, text }) => ({ id, data: this.createOwnMessage({ type: MessageTypes.text, Content: text }) })),
      ...files.map(({ hasFailed, id, source }) => ({
        id,
        hasFailed,
        data: this.createOwnMessage({ type: source.type, InProgress: true }),
      })),
    ];
  });

  /**
   * A computed signal passes on a change only if its value differs, so a new array that ends in
   * the same id does not run the effect again.
   */
  private readonly newestMessageId = computed(() => this.allMessages().at(-1)?.id);

  constructor() {
    // Scrolls down only for a new message, and not when the same messages arrive again after a lost connection.
    effect(() => {
      if (this.newestMessageId()) untracked(() => this.scrollToBottom());
    });
  }

  private createOwnMessage(fields: Pick<ChatMessage, 'type'> & Partial<ChatMessage>): ChatMessage {
    // The given fields are spread last to override the defaults: an upload turns InProgress to
    // true and keeps Content null. The time is taken anew whenever the list is computed.
    const { loggedInUserId: SenderId } = this.conversation;
    return {
      SenderId,
      ReceiverId: 0,
      Content: null,
      InProgress: false,
      SendDateTime: this.conversation.now(),
      ...fields,
    };
  }

  ionViewWillEnter(): void {
    const { conversationId, partnerId, topicDocumentId, topicId } = this.query();
    // The other two ids may be missing, but without a topic and a partner nothing is opened.
    if (topicId && partnerId) void this.conversation.open({ conversationId, partnerId, topicDocumentId, topicId });
  }

  ionViewWillLeave(): void {
    this.conversation.leave();
  }

  protected async sendMessage(): Promise<void> {
    const { conversation } = this;
    // The failure is caught inside the run, so it is shown by the conversation and does not reject
    // the attempt.
    await conversation.sending.run(() =>
      conversation.draft.send().catch((failure) => conversation.showSendFailure(failure)),
    );
  }

  private scrollToBottom(): void {
    setTimeout(() => void this.content().scrollToPoint(undefined, 0, 200), 200);
  }
}
