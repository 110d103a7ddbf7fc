import { createHmac, randomBytes } from 'node:crypto';
import type { Clock } from './clock.ts';

interface Given {
  /** 0 for a guest. */
  customerId: number;
  action: string;
  content: string;
  reply: Promise<unknown>;
  until: number;
}

const time = 10 * 60_000;

/**
 * What is sent again with the same content gets its first answer, which may have got lost. Of what a customer does only
 * the last time counts: whoever has sent something else since means it anew.
 */
export class FirstAnswers {
  private readonly clock: Clock;
  /** What was sent holds passwords: only a print of it stays. */
  private readonly key = randomBytes(32);
  private all: Given[] = [];

  constructor(clock: Clock) {
    this.clock = clock;
  }

  /** What is refused is asked anew. */
  give(customerId: number, action: string, request: unknown, act: () => unknown): Promise<unknown> {
    const now = this.clock.now();
    const content = createHmac('sha256', this.key).update(JSON.stringify(request)).digest('hex');
    const isLast = (one: Given) => one.customerId === customerId && one.action === action;
    const first = this.all.find((one) => isLast(one) && one.content === content && one.until > now);
    if (first) return first.reply;
    const reply = (async () => act())();
    const given = { customerId, action, content, reply, until: now + time };
    this.all = [...this.all.filter((one) => one.until > now && !(customerId && isLast(one))), given];
    reply.catch(() => (this.all = this.all.filter((one) => one !== given)));
    return reply;
  }

  forget(customerId: number, actions: readonly string[]): void {
    this.all = this.all.filter((one) => one.customerId !== customerId || !actions.includes(one.action));
  }

  /** No part of what the market keeps. */
  toJSON(): undefined {
    return undefined;
  }
}
