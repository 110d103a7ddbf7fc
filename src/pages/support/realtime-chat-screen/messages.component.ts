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
import { KIT } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import { webAddress } from '../../../platform/links.ts';
import { showFile } from '../../../platform/viewer.ts';
import type { ChatMessage } from '../../../records/support.ts';
import { readableName } from '../../../services/files/file-rules.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import type { Found } from '../chat.service.ts';

addIcons({ documentTextOutline, play, refreshOutline });

/** A message as it stands in the conversation. */
export interface ShownMessage extends Found<ChatMessage> {
  /** Its file has not arrived, and may be sent again. */
  hasFailed?: boolean;
}

/** So many at once: a conversation may have thousands of messages, and is read from its end. */
const pageSize = 60;

/** What has been said, oldest first. Earlier messages come as the reader scrolls up. */
@Component({
  selector: 'app-chat-messages',
  templateUrl: './messages.component.html',
  styleUrl: './messages.component.css',
  imports: [KIT, SHARED],
  host: { role: 'log' },
})
export class ChatMessagesComponent {
  readonly messages = input.required<readonly ShownMessage[]>();
  /** The id of the customer at the screen. */
  readonly reader = input.required<number>();
  /** What the other one is called. */
  readonly partner = input.required<string>();
  readonly sendAgain = output<string>();

  private readonly limit = signal(pageSize);
  protected readonly latest = computed(() => this.messages().slice(-this.limit()));
  private readonly earlier = viewChild<ElementRef<HTMLElement>>('earlier');

  protected readonly dateFormat = dateFormat;
  protected readonly nameOf = readableName;
  protected readonly viewFile = showFile;
  private readonly site = inject(AppVariables).getBaseUrl();

  constructor() {
    afterRenderEffect((stop) => {
      const earlier = this.earlier()?.nativeElement;
      if (!earlier || !this.limit()) return;
      const observer = new IntersectionObserver(([{ isIntersecting }]) => {
        if (isIntersecting) this.limit.update((limit) => limit + pageSize);
      });
      observer.observe(earlier);
      stop(() => observer.disconnect());
    });
  }

  /** Other people write these addresses: only those of the web count. */
  protected address({ FileUrl }: ChatMessage): string | undefined {
    return webAddress(FileUrl, this.site);
  }

  /** Other applications may leave the time to the reader. */
  protected timeOf({ SendDateTime }: ChatMessage): number {
    return SendDateTime instanceof Date ? SendDateTime.getTime() : Date.now();
  }
}
