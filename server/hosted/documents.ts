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
  /** The new content. Without it, the document is deleted. */
  data?: Fields;
  /** If true, the change fails if the document exists already. */
  isNew?: boolean;
  /** If true, `data` has only the changed fields, and the others stay as they are. */
  isPartial?: boolean;
}

interface FoundDocument {
  id: string;
  data: Fields;
}

/** The value by which documents are sorted. A date is stored as `{ $date }`. */
const sortValue = (value: unknown) =>
  typeof value === 'object' && value !== null && '$date' in value ? value.$date : value;

/** The document database of the chats. Clients can run a query and then get its new results after every change. */
export class DocumentDatabase {
  private readonly documents = new Map<string, Fields>();
  private readonly listeners = new Set<() => void>();

  get(path: string): Fields | undefined {
    return this.documents.get(path);
  }

  /** Applies all changes before it calls the listeners, so that nobody sees one change without the others. */
  change(...changes: Change[]): void {
    for (const { path, data, isNew, isPartial } of changes) {
      const current = this.documents.get(path);
      if (isNew && current) throw new BadRequest('This document exists already.');
      if (isPartial && !current) throw new BadRequest('There is no such document.');
      const newData = isPartial ? { ...current, ...data } : data;
      if (!newData) this.documents.delete(path);
      else if (!isDeepStrictEqual(newData, current)) this.documents.set(path, newData);
    }
    this.listeners.forEach((notify) => notify());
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

  /** Calls the listener after every change. Returns a function that removes the listener. */
  onChange(listener: () => void): () => void {
    this.listeners.add(listener);
    return () => void this.listeners.delete(listener);
  }

  /**
   * Sends the results of the queries immediately, and again whenever they change. If the client already has a document,
   * only its id is sent, because conversations can be long. Returns a function that stops the updates.
   */
  watchQueries(queries: LiveQuery[], mayRead: (path: string) => boolean, send: (line: string) => void): () => void {
    const lastResultsByQueryId = new Map<string, FoundDocument[]>();
    const sendChanges = () => {
      for (const query of queries) {
        const found = this.find(query, mayRead);
        const previous = lastResultsByQueryId.get(query.id);
        const isUnchanged = ({ data, id }: FoundDocument, index: number) =>
          previous?.[index]?.id === id && previous[index].data === data;
        if (previous?.length === found.length && found.every(isUnchanged)) continue;
        const previousDataById = new Map(previous?.map(({ data, id }) => [id, data]));
        const idsOrDocuments = found.map((one) => (previousDataById.get(one.id) === one.data ? one.id : one));
        lastResultsByQueryId.set(query.id, found);
        send(JSON.stringify({ id: query.id, found: idsOrDocuments }));
      }
    };
    sendChanges();
    return this.onChange(sendChanges);
  }
}
