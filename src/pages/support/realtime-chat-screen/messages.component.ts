import {
  Component,
  type ElementRef,
  afterRenderEffect,
  computed,
  inject,
  input,
  output,
  signal,
  viewChild,
} from '@angular/core';
import { addIcons } from 'ionicons';
import { documentTextOutline, play, refreshOutline } from 'ionicons/icons';
import { dateFormat } from '../../../common/app-constant.ts';
import { IONIC } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import { toHttpUrl } from '../../../platform/links.ts';
import { showFile } from '../../../platform/viewer.ts';
import type { ChatMessage } from '../../../records/support.ts';
import { readableFileName } from '../../../services/files/file-rules.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import type { ChatDocument } from '../chat.service.ts';

addIcons({ documentTextOutline, play, refreshOutline });

export interface ShownMessage extends ChatDocument<ChatMessage> {
  /** True if the file could not be uploaded, and can be sent again. */
  hasFailed?: boolean;
}

/** The number of messages to show at first, and to add whenever the customer scrolls up. */
const pageSize = 60;

/** Shows the latest messages of a conversation. When the customer scrolls up, earlier ones are added at the top. */
@Component({
  selector: 'app-chat-messages',
  templateUrl: './messages.component.html',
  styleUrl: './messages.component.css',
  imports: [IONIC, SHARED],
  host: { role: 'log' },
})
export class ChatMessagesComponent {
  readonly messages = input.required<readonly ShownMessage[]>();
  /** The id of the signed-in customer. */
  readonly customerId = input.required<number>();
  /** The name of the topic. Screen readers read it as the sender of the provider's messages. */
  readonly topicName = input.required<string>();
  readonly sendAgain = output<string>(); // the id of the message

  private readonly visibleCount = signal(pageSize);
  protected readonly latestMessages = computed(() => this.messages().slice(-this.visibleCount()));
  /** An empty element at the top of the list. When it scrolls into view, earlier messages are added. */
  private readonly loadTrigger = viewChild<ElementRef<HTMLElement>>('loadTrigger');

  protected readonly dateFormat = dateFormat;
  protected readonly readableFileName = readableFileName;
  protected readonly viewFile = showFile;
  private readonly baseUrl = inject(AppVariables).getBaseUrl();

  constructor() {
    afterRenderEffect((onCleanup) => {
      const loadTrigger = this.loadTrigger()?.nativeElement;
      if (!loadTrigger || !this.visibleCount()) return;
      const observer = new IntersectionObserver(([{ isIntersecting }]) => {
        if (isIntersecting) this.visibleCount.update((count) => count + pageSize);
      });
      observer.observe(loadTrigger);
      onCleanup(() => observer.disconnect());
    });
  }

  /** The URL of a message's file. Only http and https are allowed, because the URL can come from another person. */
  protected fileUrl({ FileUrl }: ChatMessage): string | undefined {
    return toHttpUrl(FileUrl, this.baseUrl);
  }

  /** The time of a message, or the current time if the message has none. */
  protected timeOf({ SendDateTime }: ChatMessage): number {
    return SendDateTime instanceof Date ? SendDateTime.getTime() : Date.now();
  }
}
