import { signal } from '@angular/core';
import { newDocumentId } from '../../../platform/document-store.ts';
import type { UnsentMessage } from '../../../records/support.ts';

/** A text with the id of its message. */
export type Outgoing = Required<UnsentMessage>;

interface Post {
  /** Rejects when nobody knows whether the message has arrived. */
  send(message: Outgoing): Promise<void>;
  /** Holds what is left for the next visit; undefined for nothing. */
  keep(left?: UnsentMessage): void;
}

interface Arrived {
  id: string;
  data: { Content: string | null };
}

const joined = (...texts: string[]) => texts.filter(Boolean).join(' ');

/**
 * What a customer writes, until it has arrived. Messages leave one after the other. After a failure their texts are back
 * in the field, under the id of the first: sent again, they take the place of a message whose receipt got lost.
 */
export class Draft {
  readonly text = signal('');
  private readonly queue = signal<readonly Outgoing[]>([]);
  /** On their way. */
  readonly leaving = this.queue.asReadonly();
  /** Of the text that came back. */
  private id?: string;
  private arrived: readonly Arrived[] = [];

  constructor(private readonly post: Post) {}

  /** Begins with what the last visit has left. */
  restore(left?: UnsentMessage): void {
    if (!left || this.text() || this.queue().length) return;
    this.id = left.id;
    this.text.set(left.text);
  }

  /** Rejects when messages have come back. */
  async send(): Promise<void> {
    const text = this.text();
    if (!text) return;
    const id = this.id ?? newDocumentId();
    this.id = undefined;
    this.text.set('');
    this.queue.update((queue) => [...queue, { id, text }]);
    this.keep();
    if (this.queue().length === 1) await this.empty();
  }

  /** Looks through the messages that are there: what came back may be among them. */
  notice(arrived: readonly Arrived[]): void {
    this.arrived = arrived;
    const found = this.id && arrived.findLast(({ id }) => id === this.id);
    if (!found) return;
    const content = found.data.Content ?? '';
    if (this.text().startsWith(content)) this.text.update((text) => text.slice(content.length).trimStart());
    this.id = undefined;
    this.keep();
  }

  keep(): void {
    const [first] = this.queue();
    const text = joined(...this.queue().map((one) => one.text), this.text());
    this.post.keep(text ? { id: first?.id ?? this.id, text } : undefined);
  }

  private async empty(): Promise<void> {
    try {
      for (let next = this.queue()[0]; next; next = this.queue()[0]) {
        await this.post.send(next).catch((failure) => {
          if (!this.arrived.some(({ id }) => id === next.id)) throw failure; // else only its receipt is lost
        });
        this.queue.update(([, ...rest]) => rest);
        this.keep();
      }
    } catch (failure) {
      const queue = this.queue();
      this.id = queue[0].id;
      this.text.update((typed) => joined(...queue.map(({ text }) => text), typed));
      this.queue.set([]);
      throw failure;
    }
  }
}
