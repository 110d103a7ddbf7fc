/*
 * Loads the chat topics and watches, for each of them, the conversation with the partner from the
 * query parameters. The topics come once per load, while ids and unread counts arrive later
 * through subscriptions and are collected in a map by topic id. Tapping a topic combines both
 * sources into the query parameters of the chat screen. A topic can therefore be opened before its
 * conversation is known.
 */
import { Component, DestroyRef, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { NavController } from '@ionic/angular/nav-controller';
import { addIcons } from 'ionicons';
import { chatbubbleEllipses, chatbubbleOutline, chevronForward } from 'ionicons/icons';
import { Subscription } from 'rxjs';
import { IONIC } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import type { ChatTopic } from '../../../records/support.ts';
import { AppApiService } from '../../../services/server/app-api.service.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { PagedList } from '../../../utility/lists/paged-list.ts';
import { chatQueryParams } from '../chat-partner.ts';
import { ChatService, resubscribeOnFailure } from '../chat.service.ts';

addIcons({ chatbubbleEllipses, chatbubbleOutline, chevronForward });

interface TopicConversation {
  topicDocumentId: string;
  conversationId: string;
  unReadCount: number;
}

/** Lists the topics of the chat with a provider, with the number of unread messages. */
@Component({
  selector: 'app-realtime-chat-topics',
  templateUrl: './realtime-chat-topics.page.html',
  imports: [IONIC, SHARED],
})
export class RealtimeChatTopicsPage {
  private readonly api = inject(AppApiService);
  private readonly chat = inject(ChatService);
  private readonly common = inject(CommonUtility);
  private readonly navigation = inject(NavController);
  private readonly destroyRef = inject(DestroyRef);

  private readonly query = chatQueryParams('PartnerId');
  protected readonly topics = new PagedList(() => this.getTopics(), {
    // Besides unpacking the answer, this starts the watches, so they follow the topics that were
    // loaded last.
    read: ({ Topics }) => this.watchConversations(Topics),
  });
  /** The conversations by the id of their topic. */
  protected readonly topicConversations = signal<ReadonlyMap<number, TopicConversation>>(new Map());
  /**
   * Holds the watches of all listed topics, so that one call can end them together.
   */
  private TopicSubscription = new Subscription();

  /**
   * Falls back to an empty text, which ionViewWillEnter takes as a reason to load nothing.
   */
  private get partnerId(): string {
    return this.query()['PartnerId'] ?? '';
  }

  ionViewWillEnter(): void {
    if (this.partnerId) void this.topics.refresh();
  }

  private getTopics(): Promise<{ Topics: ChatTopic[] }> {
    return this.common.require(this.api.getChatTopics(), 'a');
  }

  private watchConversations(topics: readonly ChatTopic[]): readonly ChatTopic[] {
    // The old watches end first, or each refresh would add a second one per topic. A new
    // Subscription is needed because a closed one unsubscribes at once whatever is added to it.
    this.TopicSubscription.unsubscribe();
    this.TopicSubscription = new Subscription();
    for (const { Id } of topics) {
      // takeUntilDestroyed comes last in the pipe, so it also ends the resubscribing when the page
      // is destroyed.
      const conversations = this.chat
        .getTopicCountByUserAndTopic(Id, this.partnerId)
        .pipe(resubscribeOnFailure(), takeUntilDestroyed(this.destroyRef));
      this.TopicSubscription.add(
        conversations.subscribe(([found]) => {
          // An empty result means that this topic has no conversation, and the map stays as it is.
          if (!found) return;
          const { ConversationId: conversationId, CustomerUnReadCount: unReadCount } = found.data;
          const conversation = { topicDocumentId: found.id, conversationId, unReadCount };
          // The map is copied because a signal compares by identity: changing the old map in place
          // would not update the view.
          this.topicConversations.update((topicConversations) => new Map(topicConversations).set(Id, conversation));
        }),
      );
    }
    return topics;
  }

  protected chatScreen({ Id, Name }: ChatTopic): void {
    const conversation = this.topicConversations().get(Id); // undefined if there is no conversation yet
    const { partnerId } = this;
    const ids = conversation && {
      conversationId: conversation.conversationId,
      topicDocumentId: conversation.topicDocumentId,
    };
    // Spreading undefined adds nothing, so a topic without a conversation passes just topicId,
    // partnerId and topicName.
    const queryParams = { topicId: Id, partnerId, topicName: Name, ...ids };
    void this.navigation.navigateForward('/realtime-chat-screen', { queryParams });
  }
}
