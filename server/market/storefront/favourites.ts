import people from '../../data/life/people.json' with { type: 'json' };

export type FavouriteKind = 'vendors' | 'dishes' | 'products' | 'services';

type Marks = Partial<Record<FavouriteKind, number[]>>;

/** What each customer has marked, newest last. */
export class Favourites {
  private readonly marks = new Map<number, Marks>(
    people.people.map((person) => [person.id, structuredClone((person as { favourites?: Marks }).favourites ?? {})]),
  );

  list(customerId: number | undefined, kind: FavouriteKind): readonly number[] {
    return this.marks.get(customerId ?? 0)?.[kind] ?? [];
  }

  has(customerId: number | undefined, kind: FavouriteKind, id: number): boolean {
    return this.list(customerId, kind).includes(id);
  }

  /** Sets or takes away a mark; doing so again changes nothing. */
  mark(customerId: number, kind: FavouriteKind, id: number, isMarked: boolean): void {
    const others = this.list(customerId, kind).filter((one) => one !== id);
    this.marks.set(customerId, { ...this.marks.get(customerId), [kind]: isMarked ? [...others, id] : others });
  }
}
