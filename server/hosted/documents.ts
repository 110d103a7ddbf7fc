import { isDeepStrictEqual } from 'node:util';
import { BadRequest } from '../refusal.ts';

export type Fields = Record<string, unknown>;

export interface Query {
  collection: string;
  where?: Fields;
  orderBy?: string;
}

export interface LiveQuery extends Query {
  id: string;
}

export interface Change {
  path: string;
  /** Absent: the document goes. */
  data?: Fields;
  isPartial?: boolean;
}

interface FoundDocument {
  id: string;
  data: Fields;
}

/** Dates travel as `{ $date }`. */
const sortValue = (value: unknown) =>
  typeof value === 'object' && value !== null && '$date' in value ? value.$date : value;

/** The database that the chats live in: documents by path, with live results. */
export class Documents {
  private readonly documents = new Map<string, Fields>();
  private readonly listeners = new Set<() => void>();

  get(path: string): Fields | undefined {
    return this.documents.get(path);
  }

  /** Changes documents in one step: nobody sees one change without the others. */
  change(...changes: Change[]): void {
    for (const { path, data, isPartial } of changes) {
      const known = this.documents.get(path);
      if (isPartial && !known) throw new BadRequest('There is no such document.');
      const next = isPartial ? { ...known, ...data } : data;
      if (!next) this.documents.delete(path);
      else if (!isDeepStrictEqual(next, known)) this.documents.set(path, next);
    }
    this.listeners.forEach((tell) => tell());
  }

  find({ collection, orderBy, where = {} }: Query, mayRead: (path: string) => boolean = () => true): FoundDocument[] {
    const found = [...this.documents]
      .filter(([path]) => path.slice(0, path.lastIndexOf('/')) === collection && mayRead(path))
      .filter(([, data]) => Object.entries(where).every(([name, value]) => isDeepStrictEqual(data[name], value)))
      .map(([path, data]) => ({ id: path.slice(path.lastIndexOf('/') + 1), data }));
    if (!orderBy) return found;
    const key = (data: Fields) => sortValue(data[orderBy]) as number;
    return found
      .filter(({ data }) => orderBy in data)
      .sort((one, other) => (key(one.data) < key(other.data) ? -1 : Number(key(one.data) > key(other.data))));
  }

  /** Does something after every change. Returns the way to stop. */
  onChange(listener: () => void): () => void {
    this.listeners.add(listener);
    return () => void this.listeners.delete(listener);
  }

  /**
   * Tells each query's result at once, and again whenever it differs. What the last line held is named by its id alone:
   * a conversation may be long. Returns the way to stop.
   */
  watchQueries(queries: LiveQuery[], mayRead: (path: string) => boolean, send: (line: string) => void): () => void {
    const last = new Map<string, FoundDocument[]>();
    const sendChanges = () => {
      for (const query of queries) {
        const found = this.find(query, mayRead);
        const previous = last.get(query.id);
        const isSame = ({ data, id }: FoundDocument, index: number) =>
          previous?.[index]?.id === id && previous[index].data === data;
        if (previous?.length === found.length && found.every(isSame)) continue;
        const known = new Map(previous?.map(({ data, id }) => [id, data]));
        const changes = found.map((one) => (known.get(one.id) === one.data ? one.id : one));
        last.set(query.id, found);
        send(JSON.stringify({ id: query.id, found: changes }));
      }
    };
    sendChanges();
    return this.onChange(sendChanges);
  }
}
