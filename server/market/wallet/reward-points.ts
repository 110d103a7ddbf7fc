import people from '../../data/life/people.json' with { type: 'json' };
import { unchanged, type Texts } from '../../texts.ts';
import type { Clock } from '../clock.ts';
import { cents } from '../money.ts';

const { minimumPoints, pointsPerDollar, pointValue } = people.settings.rewards;
export { minimumPoints };

export interface PointsEntry {
  at: number;
  points: number;
  /** What was there afterwards. */
  balance: number;
  message: Texts;
}

type Start = Omit<PointsEntry, 'at' | 'message'> & Record<'at' | 'message', string>;

/** What points are worth, in dollars. */
export const worth = (points: number) => cents(points * pointValue);
/** How many it takes to pay an amount in dollars, and how many one brings. */
export const pointsFor = (amount: number) => Math.ceil(cents(amount / pointValue));
export const pointsEarned = (amount: number) => Math.floor(amount * pointsPerDollar);

/** The points that customers have collected with what they bought. */
export class RewardPoints {
  private readonly clock: Clock;
  /** By customer, newest first. */
  private readonly histories: Map<number, PointsEntry[]>;

  constructor(clock: Clock) {
    this.clock = clock;
    this.histories = new Map(
      people.people.map((person) => {
        const { rewards = [] } = person as { rewards?: Start[] };
        return [
          person.id,
          rewards.map((entry) => ({ ...entry, at: clock.at(entry.at), message: unchanged(entry.message) })),
        ];
      }),
    );
  }

  entries(customerId: number): readonly PointsEntry[] {
    return this.histories.get(customerId) ?? [];
  }

  balance(customerId: number): number {
    return this.entries(customerId)[0]?.balance ?? 0;
  }

  /** Points that a purchase has used up are negative. Nobody owes any. */
  book(customerId: number, points: number, message: Texts): void {
    const before = this.balance(customerId);
    const balance = Math.max(0, before + points);
    if (balance === before) return;
    const entry = { at: this.clock.now(), points: balance - before, balance, message };
    this.histories.set(customerId, [entry, ...this.entries(customerId)]);
  }
}
