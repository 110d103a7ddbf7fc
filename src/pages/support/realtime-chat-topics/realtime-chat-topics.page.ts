import { Component, DestroyRef, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { NavController } from '@ionic/angular/nav-controller';
import { addIcons } from 'ionicons';
import { chatbubbleEllipses, chatbubbleOutline, chevronForward } from 'ionicons/icons';
import { Subscription } from 'rxjs';
import { KIT } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import type { ChatTopic } from '../../../records/support.ts';
import { AppApiService } from '../../../services/server/app-api.service.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { PagedList } from '../../../utility/lists/paged-list.ts';
import { chatQuery } from '../chat-partner.ts';
import { ChatService, persistently } from '../chat.service.ts';

addIcons({ chatbubbleEllipses, chatbubbleOutline, chevronForward });

/** The conversation that a topic has. */
interface TopicTalk {
  topicDocumentId: string;
  conversationId: string;
  unReadCount: number;
}

/** What a customer can talk about with a provider, and what of it is new. */
@Component({
  selector: 'app-realtime-chat-topics',
  templateUrl: './realtime-chat-topics.page.html',
  imports: [KIT, SHARED],
})
export class RealtimeChatTopicsPage {
  private readonly api = inject(AppApiService);
  private readonly chat = inject(ChatService);
  private readonly common = inject(CommonUtility);
  private readonly navigation = inject(NavController);
  private readonly page = inject(DestroyRef);

  private readonly query = chatQuery('PartnerId');
  protected readonly topics = new PagedList(() => this.getTopics(), { read: ({ Topics }) => this.follow(Topics) });
  /** By topic. */
  protected readonly talks = signal<ReadonlyMap<number, TopicTalk>>(new Map());
  private TopicSubscription = new Subscription();

  private get partnerId(): string {
    return this.query()['PartnerId'] ?? '';
  }

  ionViewWillEnter(): void {
    if (this.partnerId) void this.topics.refresh();
  }

  private getTopics(): Promise<{ Topics: ChatTopic[] } | undefined> {
    return this.common.ask(this.api.getChatTopics(), 'a');
  }

  private follow(topics: readonly ChatTopic[]): readonly ChatTopic[] {
    this.TopicSubscription.unsubscribe();
    this.TopicSubscription = new Subscription();
    for (const { Id } of topics) {
      const conversations = this.chat
        .getTopicCountByUserAndTopic(Id, this.partnerId)
        .pipe(persistently(), takeUntilDestroyed(this.page));
      this.TopicSubscription.add(
        conversations.subscribe(([found]) => {
          if (!found) return;
          const { ConversationId: conversationId, CustomerUnReadCount: unReadCount } = found.data;
          const talk = { topicDocumentId: found.id, conversationId, unReadCount };
          this.talks.update((talks) => new Map(talks).set(Id, talk));
        }),
      );
    }
    return topics;
  }

  protected chatScreen({ Id, Name }: ChatTopic): void {
    const talk = this.talks().get(Id); // none yet before the first message
    const { partnerId } = this;
    const ids = talk && { conversationId: talk.conversationId, topicDocumentId: talk.topicDocumentId };
    const queryParams = { topicId: Id, partnerId, topicName: Name, ...ids };
    void this.navigation.navigateForward('/realtime-chat-screen', { queryParams });
  }
}
