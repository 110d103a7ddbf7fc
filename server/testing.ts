import { setTimeout as wait } from 'node:timers/promises';
import type { Answer, Entry } from './api.ts';
import people from './data/life/people.json' with { type: 'json' };
import { Market } from './market/market.ts';
import { operate } from './market/operator.ts';

interface Prepared {
  /** "*" stands for all. */
  action: string;
  times?: number;
  status?: number;
  body?: unknown;
  delay?: number;
}

/** What the market keeps, line by line: each thing once, wherever else it stands. */
function everythingIn(market: Market): string[] {
  const seen = new Set();
  const once = (_name: string, value: unknown) => {
    if (typeof value !== 'object' || !value) return value;
    if (seen.has(value)) return undefined;
    seen.add(value);
    return value instanceof Map || value instanceof Set ? [...value] : value;
  };
  return JSON.stringify(market, once, 1).split('\n');
}

/** The running market, and what tests prepare and read. */
export class Stage {
  market = new Market();
  readonly journal: Entry[] = [];
  private prepared: Prepared[] = [];

  reset(): void {
    this.market = new Market();
    this.journal.length = 0;
    this.prepared = [];
  }

  /** The answer that a test has prepared for this call: a delay alone leaves the answer to the market. */
  async preparedAnswer(action: string): Promise<Answer | undefined> {
    const found = this.prepared.find((one) => [action, '*'].includes(one.action) && one.times !== 0);
    if (!found) return undefined;
    found.times = (found.times ?? 1) - 1;
    if (found.delay) await wait(found.delay);
    const isAnswer = found.status !== undefined || found.body !== undefined;
    return isAnswer ? { status: found.status ?? 200, body: found.body } : undefined;
  }

  /** The controls under /testing/. */
  control(name: string, given: Record<string, unknown>): unknown {
    switch (name) {
      case 'reset':
        return this.reset();
      case 'journal':
        return this.journal;
      case 'answers':
        return void this.prepared.push(given as unknown as Prepared);
      case 'clock':
        return this.market.clock.moveOn(Number(given['minutes']));
      case 'codes':
        return this.market.outbox.messages;
      case 'do':
        return operate(this.market, given);
      case 'state':
        return everythingIn(this.market);
      case 'people':
        return people.people.map(({ id, story, userName, password }) => ({ id, userName, password, story }));
      default:
        throw new Error(`No control is called "${name}".`);
    }
  }
}
