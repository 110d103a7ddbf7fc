import { signal } from '@angular/core';
import { newDocumentId } from '../../../platform/document-store.ts';
import type { UnsentMessage } from '../../../records/support.ts';

export type OutgoingMessage = Required<UnsentMessage>;

interface DraftActions {
  /** Sends a message. The promise is rejected if it isn't certain that the message has arrived. */
  send(message: OutgoingMessage): Promise<void>;
  /** Stores the unsent text for the next visit. Without a `message`, removes the stored text. */
  storeUnsent(message?: UnsentMessage): void;
}

interface ArrivedMessage {
  id: string;
  data: { Content: string | null };
}

const joinTexts = (...texts: string[]) => texts.filter(Boolean).join(' ');

/**
 * The text that the customer is typing, and the messages that are being sent, one after the other. If sending fails,
 * their texts return to the input field. When the customer sends them again, they become one message with the id of the
 * first. If the first has arrived after all, it is replaced, so that its text doesn't appear twice.
 */
export class Draft {
  readonly text = signal('');
  private readonly queue = signal<readonly OutgoingMessage[]>([]);
  readonly outgoingMessages = this.queue.asReadonly();
  /** The id of a message that has failed, and whose text is in the input field again. */
  private failedId?: string;
  private arrivedMessages: readonly ArrivedMessage[] = [];

  constructor(private readonly actions: DraftActions) {}

  restore(message?: UnsentMessage): void {
    if (!message || this.text() || this.queue().length) return;
    this.failedId = message.id;
    this.text.set(message.text);
  }

  /** Sends the typed text once all earlier messages are sent. If sending fails, the text returns to the input field. */
  async send(): Promise<void> {
    const text = this.text();
    if (!text) return;
    const id = this.failedId ?? newDocumentId();
    this.failedId = undefined;
    this.text.set('');
    this.queue.update((queue) => [...queue, { id, text }]);
    this.storeUnsent();
    if (this.queue().length === 1) await this.sendQueue();
  }

  /**
   * Stores the messages that have arrived. If the message that seemed to have failed is among them, its text is removed
   * from the input field.
   */
  updateArrived(arrivedMessages: readonly ArrivedMessage[]): void {
    this.arrivedMessages = arrivedMessages;
    const arrivedMessage = this.failedId && arrivedMessages.findLast(({ id }) => id === this.failedId);
    if (!arrivedMessage) return;
    const content = arrivedMessage.data.Content ?? '';
    if (this.text().startsWith(content)) this.text.update((text) => text.slice(content.length).trimStart());
    this.failedId = undefined;
    this.storeUnsent();
  }

  storeUnsent(): void {
    const [first] = this.queue();
    const text = joinTexts(...this.queue().map((item) => item.text), this.text());
    this.actions.storeUnsent(text ? { id: first?.id ?? this.failedId, text } : undefined);
  }

  private async sendQueue(): Promise<void> {
    try {
      for (let next = this.queue()[0]; next; next = this.queue()[0]) {
        await this.actions.send(next).catch((failure) => {
          // If the message is in the conversation, only the confirmation was lost.
          if (!this.arrivedMessages.some(({ id }) => id === next.id)) throw failure;
        });
        this.queue.update(([, ...rest]) => rest);
        this.storeUnsent();
      }
    } catch (failure) {
      const queue = this.queue();
      this.failedId = queue[0].id;
      this.text.update((typed) => joinTexts(...queue.map(({ text }) => text), typed));
      this.queue.set([]);
      throw failure;
    }
  }
}
