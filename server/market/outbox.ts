import type { Clock } from './clock.ts';

export interface Message {
  sentAt: number;
  to: string;
  text: string;
  code?: string;
}

/** The latest codes and mails. They are not really sent, but shown on the page `/outbox`, and tests read them. */
export class Outbox {
  readonly messages: Message[] = [];
  private readonly clock: Clock;

  constructor(clock: Clock) {
    this.clock = clock;
  }

  send(to: string, text: string, code?: string): void {
    this.messages.unshift({ sentAt: this.clock.now(), to, text, code });
    this.messages.length = Math.min(this.messages.length, 50);
  }
}
