import { setTimeout as wait } from 'node:timers/promises';
import { answerCall, type Answer, type ApiCall, type JournalEntry } from './api.ts';
import people from './data/life/people.json' with { type: 'json' };
import { withNullsAtDepth } from './null-fields.ts';
import { configurationDocument } from './hosted/configuration.ts';
import { restoreDemoData } from './market/demo-data.ts';
import { Market } from './market/market.ts';
import { runTestCommand } from './market/run-test-command.ts';
import { options } from './port.ts';
import { reduceConfiguration, type ReplyCompleteness } from './reply-completeness.ts';

export interface PreparedAnswer {
  /** The path of the action, or "*" for all actions except those in `except`. */
  action: string;
  except?: readonly string[];
  /** How often the answer is used: once if missing, and always if it is -1. */
  times?: number;
  /** The HTTP status. 0 closes the connection without an answer. */
  status?: number;
  body?: unknown;
  /** In milliseconds. */
  delay?: number;
  /** Replaces lists and records at this depth of the usual answer by null. Depth 0: the fields of the answer. */
  nullsAtDepth?: number;
}

/**
 * The state of the market as lines of JSON, so that tests can compare it. Each object is written only once, because
 * objects can contain each other.
 */
function listState(market: Market): string[] {
  const seen = new Set();
  const omitRepeated = (_name: string, value: unknown) => {
    if (typeof value !== 'object' || !value) return value;
    if (seen.has(value)) return undefined;
    seen.add(value);
    return value instanceof Map || value instanceof Set ? [...value] : value;
  };
  return JSON.stringify(market, omitRepeated, 1).split('\n');
}

const defaultCompleteness = (process.env['ANSWERS'] || 'all') as ReplyCompleteness;

export class DemoServer {
  market = new Market();
  /** The received requests. They can contain private data, so the server stores them only for tests. */
  readonly journal: JournalEntry[] = [];
  private preparedAnswers: PreparedAnswer[] = [];
  /** How many answers have been changed because of `nullsAtDepth`. */
  private answersWithNullsCount = 0;
  private completeness = defaultCompleteness;

  reset(): void {
    restoreDemoData();
    this.market = new Market();
    this.journal.length = 0;
    this.preparedAnswers = [];
    this.completeness = defaultCompleteness;
  }

  /**
   * Answers a call with the answer that a test has prepared for it, or else with the market's own answer. A test can
   * also delay the market's answer, or replace parts of it by null.
   */
  async answer(call: Omit<ApiCall, 'completeness' | 'preparedAnswer'>): Promise<Answer> {
    const prepared = this.preparedAnswers.find(({ action, except, times }) => {
      const isForCall = action === call.path || (action === '*' && !except?.includes(call.path));
      return isForCall && times !== 0;
    });
    const { body, delay, nullsAtDepth, status } = prepared ?? {};
    if (prepared) prepared.times = (prepared.times ?? 1) - 1;
    if (delay) await wait(delay);
    const preparedAnswer = status === undefined && body === undefined ? undefined : { status: status ?? 200, body };
    const journal = options.testing ? this.journal : [];
    const completeness = nullsAtDepth === undefined ? this.completeness : 'all';
    const reply = await answerCall({ ...call, completeness, preparedAnswer }, this.market, journal);
    return nullsAtDepth === undefined ? reply : this.addNulls(reply, nullsAtDepth);
  }

  configuration(environment: string): object {
    const { settings } = this.market;
    return reduceConfiguration(
      configurationDocument(environment, this.market),
      settings.configuration,
      this.completeness,
    );
  }

  private addNulls(reply: Answer, depth: number): Answer {
    const replyWithNulls = withNullsAtDepth(reply, depth);
    if (JSON.stringify(replyWithNulls) !== JSON.stringify(reply)) this.answersWithNullsCount++;
    return replyWithNulls;
  }

  /** Runs a command with which tests control the server. A request to "/testing/reset" runs the command "reset". */
  handleTestRequest(command: string, input: Record<string, unknown>): unknown {
    switch (command) {
      case 'reset':
        return this.reset();
      case 'journal':
        return this.journal;
      case 'answers':
        return void this.preparedAnswers.push(input as unknown as PreparedAnswer);
      case 'forget':
        this.preparedAnswers = [];
        return undefined;
      case 'completeness':
        this.completeness = input['completeness'] as ReplyCompleteness;
        return undefined;
      case 'answers-with-nulls':
        return this.answersWithNullsCount;
      case 'clock':
        return this.market.clock.advance(Number(input['minutes']));
      case 'set-clock':
        return this.market.clock.set(Date.parse(String(input['moment'])));
      case 'codes':
        return this.market.outbox.messages;
      case 'do':
        return runTestCommand(this.market, input);
      case 'state':
        return listState(this.market);
      case 'people':
        return people.people.map(({ id, story, userName, password }) => ({ id, userName, password, story }));
      default:
        throw new Error(`No control is called "${command}".`);
    }
  }
}
