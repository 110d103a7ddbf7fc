import type { Clock } from './clock.ts';

export interface Message {
  at: number;
  to: string;
  text: string;
  /** The one-time code, when the message carries one. */
  code?: string;
}

/** What the server "sends": the last codes and mails, for people and tests to read. */
export class Outbox {
  readonly messages: Message[] = [];
  private readonly clock: Clock;

  constructor(clock: Clock) {
    this.clock = clock;
  }

  send(to: string, text: string, code?: string): void {
    this.messages.unshift({ at: this.clock.now(), to, text, code });
    this.messages.length = Math.min(this.messages.length, 50);
  }
}
