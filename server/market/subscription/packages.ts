import people from '../../data/life/people.json' with { type: 'json' };
import { packages } from '../../data/subscriptions.ts';
import type { Clock } from '../clock.ts';

export type Package = (typeof packages)[number];

export interface BoughtPackage {
  package: Package;
  boughtAt: number;
  /** The moment at which it ends. */
  validTill: number;
}

interface Start {
  package: number;
  bought: string;
}

/** The priority packages that providers have bought. */
export class Packages {
  /** By customer, the last one. */
  private readonly bought = new Map<number, BoughtPackage>();

  constructor(clock: Clock) {
    for (const person of people.people) {
      const { package: start } = person as { package?: Start };
      const found = packages.find(({ id }) => id === start?.package);
      if (start && found) this.keep(person.id, found, clock.at(start.bought));
    }
  }

  /** The one bought last, whether it has ended or not. */
  of(customerId: number): BoughtPackage | undefined {
    return this.bought.get(customerId);
  }

  private keep(customerId: number, chosen: Package, boughtAt: number): void {
    const end = new Date(boughtAt);
    end.setDate(end.getDate() + chosen.days);
    this.bought.set(customerId, { package: chosen, boughtAt, validTill: end.getTime() });
  }
}
