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
import type { ChatDocument } from '../chat.service.ts';

addIcons({ documentTextOutline, play, refreshOutline });

/** A message as the page shows it. */
export interface ShownMessage extends ChatDocument<ChatMessage> {
  /** True if the file could not be uploaded, and can be sent again. */
  hasFailed?: boolean;
}

/** The number of messages to show at first, and to add each time. A conversation can have thousands. */
const pageSize = 60;

/** Shows the messages of a conversation, the oldest first. Earlier ones are added as the customer scrolls up. */
@Component({
  selector: 'app-chat-messages',
  templateUrl: './messages.component.html',
  styleUrl: './messages.component.css',
  imports: [KIT, SHARED],
  host: { role: 'log' },
})
export class ChatMessagesComponent {
  readonly messages = input.required<readonly ShownMessage[]>();
  /** The id of the signed-in customer. */
  readonly reader = input.required<number>();
  /** The provider's name. */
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
    afterRenderEffect((onCleanup) => {
      const earlier = this.earlier()?.nativeElement;
      if (!earlier || !this.limit()) return;
      const observer = new IntersectionObserver(([{ isIntersecting }]) => {
        if (isIntersecting) this.limit.update((limit) => limit + pageSize);
      });
      observer.observe(earlier);
      onCleanup(() => observer.disconnect());
    });
  }

  /** The address of a message's file. Only web addresses are allowed, as anybody could have written it. */
  protected address({ FileUrl }: ChatMessage): string | undefined {
    return webAddress(FileUrl, this.site);
  }

  /** The time of a message. Other applications may send none; then it is the present time. */
  protected timeOf({ SendDateTime }: ChatMessage): number {
    return SendDateTime instanceof Date ? SendDateTime.getTime() : Date.now();
  }
}
