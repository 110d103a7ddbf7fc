import { setTimeout as wait } from 'node:timers/promises';
import { answer, type Answer, type Call, type Entry } from './api.ts';
import people from './data/life/people.json' with { type: 'json' };
import { hollowAnswer } from './hollow.ts';
import { configurationDocument } from './hosted/configuration.ts';
import { Market } from './market/market.ts';
import { operate } from './market/operator.ts';
import { options } from './port.ts';
import { promisedConfiguration, type Mood } from './promised.ts';

export interface Prepared {
  /** "*" stands for all but those that are excepted. */
  action: string;
  except?: readonly string[];
  /** Once, unless told otherwise; -1 until the answers are forgotten. */
  times?: number;
  /** 0 cuts the connection instead. */
  status?: number;
  body?: unknown;
  delay?: number;
  /** The market answers, with null in place of the lists and records that lie so many fields deep. */
  hollow?: number;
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

const usualMood = (process.env['ANSWERS'] || 'all') as Mood;

/** The running market, and what tests prepare and read. */
export class Stage {
  market = new Market();
  /** What customers type stands in it: it is kept for tests alone. */
  readonly journal: Entry[] = [];
  private prepared: Prepared[] = [];
  /** How many answers have lacked something because a test wanted them hollow. */
  private hollowed = 0;
  private mood = usualMood;

  reset(): void {
    this.market = new Market();
    this.journal.length = 0;
    this.prepared = [];
    this.mood = usualMood;
  }

  /** Answers as a test has prepared it, else as the market does. A delay alone leaves the answer to the market. */
  async answer(call: Omit<Call, 'mood' | 'prepared'>): Promise<Answer> {
    const found = this.prepared.find(({ action, except, times }) => {
      const isMeant = action === call.path || (action === '*' && !except?.includes(call.path));
      return isMeant && times !== 0;
    });
    const { body, delay, hollow, status } = found ?? {};
    if (found) found.times = (found.times ?? 1) - 1;
    if (delay) await wait(delay);
    const prepared = status === undefined && body === undefined ? undefined : { status: status ?? 200, body };
    const journal = options.testing ? this.journal : [];
    const mood = hollow === undefined ? this.mood : 'all';
    const reply = await answer({ ...call, mood, prepared }, this.market, journal);
    return hollow === undefined ? reply : this.hollow(reply, hollow);
  }

  configuration(environment: string): object {
    const { settings } = this.market;
    return promisedConfiguration(configurationDocument(environment, this.market), settings.configuration, this.mood);
  }

  private hollow(reply: Answer, depth: number): Answer {
    const left = hollowAnswer(reply, depth);
    if (JSON.stringify(left) !== JSON.stringify(reply)) this.hollowed++;
    return left;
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
      case 'forget':
        this.prepared = [];
        return undefined;
      case 'mood':
        this.mood = given['mood'] as Mood;
        return undefined;
      case 'hollowed':
        return this.hollowed;
      case 'clock':
        return this.market.clock.advance(Number(given['minutes']));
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
