import { Component, computed, effect, inject, untracked, viewChild } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { MessageTypes } from '../../../common/enums.ts';
import { KIT } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import type { ChatMessage } from '../../../records/support.ts';
import { chatQuery } from '../chat-partner.ts';
import { Attachments } from './attachments.ts';
import { ChatComposeComponent } from './compose.component.ts';
import { ChatMessagesComponent, type ShownMessage } from './messages.component.ts';
import { Talk } from './talk.ts';

/** A customer and a provider talk about a topic. */
@Component({
  selector: 'app-realtime-chat-screen',
  templateUrl: './realtime-chat-screen.page.html',
  styleUrl: './realtime-chat-screen.page.css',
  imports: [ChatComposeComponent, ChatMessagesComponent, KIT, SHARED],
  providers: [Attachments, Talk],
})
export class RealtimeChatScreenPage {
  protected readonly attachments = inject(Attachments);
  protected readonly talk = inject(Talk);

  private readonly content = viewChild.required(IonContent);
  private readonly query = chatQuery('topicId', 'partnerId');
  protected readonly topicName = computed(() => this.query()['topicName'] ?? '');

  /** What is there, and at the end what is on its way. */
  protected readonly shown = computed<readonly ShownMessage[]>(() => {
    const files = this.attachments.sending();
    const stored = (this.talk.conversationMsgs() ?? []).filter(({ id }) => !files.some((file) => file.id === id));
    const texts = this.talk.draft.leaving().filter(({ id }) => !stored.some((message) => message.id === id));
    return [
      ...stored,
      ...texts.map(({ id, text }) => ({ id, data: this.own({ type: MessageTypes.text, Content: text }) })),
      ...files.map(({ hasFailed, id, source }) => ({
        id,
        hasFailed,
        data: this.own({ type: source.type, InProgress: true }),
      })),
    ];
  });

  private readonly newest = computed(() => this.shown().at(-1)?.id);

  constructor() {
    // Whoever reads further up stays there when the same messages come again, as after a lost connection.
    effect(() => {
      if (this.newest()) untracked(() => this.scrollToBottom());
    });
  }

  private own(message: Pick<ChatMessage, 'type'> & Partial<ChatMessage>): ChatMessage {
    const { loggedInUserId: SenderId } = this.talk;
    return { SenderId, ReceiverId: 0, Content: null, InProgress: false, SendDateTime: this.talk.now(), ...message };
  }

  ionViewWillEnter(): void {
    const { conversationId, partnerId, topicDocumentId, topicId } = this.query();
    if (topicId && partnerId) void this.talk.open({ conversationId, partnerId, topicDocumentId, topicId });
  }

  ionViewWillLeave(): void {
    this.talk.leave();
  }

  protected async sendMessage(): Promise<void> {
    const { talk } = this;
    await talk.sending.run(() => talk.draft.send().catch((failure) => talk.tellFailure(failure)));
  }

  private scrollToBottom(): void {
    setTimeout(() => void this.content().scrollToPoint(undefined, 0, 200), 200);
  }
}
