/*
 * Keeps lists of favourite ids by customer and kind, filled from the demo people and then changed
 * in memory. `set` replaces a list instead of altering it, so arrays returned earlier by `list`
 * stay as they were.
 */
import people from '../../data/life/people.json' with { type: 'json' };

export type FavouriteKind = 'vendors' | 'dishes' | 'products' | 'services';

type FavouriteIds = Partial<Record<FavouriteKind, number[]>>;

/** The favourites of each customer, newest last. */
export class Favourites {
  private readonly favourites = new Map<number, FavouriteIds>(
    people.people.map((person) => [
      person.id,
      structuredClone((person as { favourites?: FavouriteIds }).favourites ?? {}),
    ]),
  );

  list(customerId: number | undefined, kind: FavouriteKind): readonly number[] {
    return this.favourites.get(customerId ?? 0)?.[kind] ?? [];
  }

  has(customerId: number | undefined, kind: FavouriteKind, id: number): boolean {
    return this.list(customerId, kind).includes(id);
  }

  set(customerId: number, kind: FavouriteKind, id: number, isFavourite: boolean): void {
    // Removing the id first prevents duplicates and makes a repeated favourite the newest: setting
    // 3 in [3, 5] gives [5, 3].
    const others = this.list(customerId, kind).filter((one) => one !== id);
    this.favourites.set(customerId, {
      ...this.favourites.get(customerId),
      [kind]: isFavourite ? [...others, id] : others,
    });
  }
}
