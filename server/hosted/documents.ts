import { isDeepStrictEqual } from 'node:util';
import { BadRequest } from '../refusal.ts';

export type Fields = Record<string, unknown>;

export interface LiveQuery {
  id: string;
  collection: string;
  where: Fields;
  orderBy?: string;
}

export interface Change {
  path: string;
  /** Absent: the document goes. */
  data?: Fields;
  isPartial?: boolean;
}

/** Dates travel as `{ $date }`. */
const order = (value: unknown) =>
  typeof value === 'object' && value !== null && '$date' in value ? value.$date : value;

/** The database that the chats live in: documents by path, with live results. */
export class Documents {
  private readonly documents = new Map<string, Fields>();
  private readonly listeners = new Set<() => void>();

  get(path: string): Fields | undefined {
    return this.documents.get(path);
  }

  change({ path, data, isPartial }: Change): void {
    if (isPartial && !this.documents.has(path)) throw new BadRequest('There is no such document.');
    if (!data) this.documents.delete(path);
    else this.documents.set(path, isPartial ? { ...this.documents.get(path), ...data } : data);
    this.listeners.forEach((tell) => tell());
  }

  private find({ collection, where, orderBy }: LiveQuery, mayRead: (path: string) => boolean) {
    const found = [...this.documents]
      .filter(([path]) => path.slice(0, path.lastIndexOf('/')) === collection && mayRead(path))
      .filter(([, data]) => Object.entries(where).every(([name, value]) => isDeepStrictEqual(data[name], value)))
      .map(([path, data]) => ({ id: path.slice(path.lastIndexOf('/') + 1), data }));
    if (!orderBy) return found;
    const key = (data: Fields) => order(data[orderBy]) as number;
    return found
      .filter(({ data }) => orderBy in data)
      .sort((one, other) => (key(one.data) < key(other.data) ? -1 : Number(key(one.data) > key(other.data))));
  }

  /** Tells each query's result at once, and again whenever it differs. Returns the way to stop. */
  watch(queries: LiveQuery[], mayRead: (path: string) => boolean, tell: (line: string) => void): () => void {
    const last = new Map<string, string>();
    const look = () => {
      for (const query of queries) {
        const line = JSON.stringify({ id: query.id, found: this.find(query, mayRead) });
        if (last.get(query.id) !== line) tell(line);
        last.set(query.id, line);
      }
    };
    this.listeners.add(look);
    look();
    return () => void this.listeners.delete(look);
  }
}
