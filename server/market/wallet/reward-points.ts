import people from '../../data/life/people.json' with { type: 'json' };
import { cents } from '../money.ts';
import type { Clock } from '../clock.ts';

const { minimumPoints, pointValue } = people.settings.rewards;
export { minimumPoints };

export interface PointsEntry {
  at: number;
  points: number;
  /** What was there afterwards. */
  balance: number;
  message: string;
}

/** What points are worth, in dollars. */
export const worth = (points: number) => cents(points * pointValue);

/** The points that customers have collected with what they bought. */
export class RewardPoints {
  /** By customer, newest first. */
  private readonly histories: Map<number, PointsEntry[]>;

  constructor(clock: Clock) {
    this.histories = new Map(
      people.people.map((person) => {
        const { rewards = [] } = person as { rewards?: (Omit<PointsEntry, 'at'> & { at: string })[] };
        return [person.id, rewards.map((entry) => ({ ...entry, at: clock.at(entry.at) }))];
      }),
    );
  }

  entries(customerId: number): readonly PointsEntry[] {
    return this.histories.get(customerId) ?? [];
  }

  balance(customerId: number): number {
    return this.entries(customerId)[0]?.balance ?? 0;
  }
}
