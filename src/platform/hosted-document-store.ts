import { environment } from '../environments/environment.ts';
import type { DocumentStore, Fields, Query, StoredDocument } from './document-store.ts';

interface Listener {
  collection: string;
  query: Query;
  next: (found: StoredDocument[]) => void;
  failed?: (failure: unknown) => void;
}

const address = `${environment.hosted}documents`;
const retryAfter = 2000;

/** Dates travel as `{ $date: milliseconds }`. */
function pack(value: unknown): unknown {
  if (value instanceof Date) return { $date: value.getTime() };
  if (Array.isArray(value)) return value.map(pack);
  if (typeof value !== 'object' || value === null) return value;
  return Object.fromEntries(Object.entries(value).map(([name, part]) => [name, pack(part)]));
}

const unpack = (_name: string, value: unknown) =>
  typeof value === 'object' && value !== null && '$date' in value ? new Date(value.$date as number) : value;

/** Speaks to the site's own database. All live results share one connection, since a browser allows few to one server. */
export class HostedStore implements DocumentStore {
  private readonly token: () => string;
  private readonly listeners = new Map<string, Listener>();
  private connection?: AbortController;

  constructor(token: () => string) {
    this.token = token;
  }

  newId(): string {
    return crypto.randomUUID();
  }

  async add(collection: string, data: Fields): Promise<string> {
    const id = this.newId();
    await this.set(`${collection}/${id}`, data);
    return id;
  }

  set(path: string, data: Fields): Promise<void> {
    return this.write({ path, data });
  }

  update(path: string, data: Fields): Promise<void> {
    return this.write({ path, data, isPartial: true });
  }

  remove(path: string): Promise<void> {
    return this.write({ path });
  }

  watch(
    collection: string,
    query: Query,
    next: (found: StoredDocument[]) => void,
    failed?: (failure: unknown) => void,
  ): () => void {
    const id = this.newId();
    this.listeners.set(id, { collection, query, next, failed });
    this.connect();
    return () => {
      this.listeners.delete(id);
      this.connect();
    };
  }

  private request(path: string, body: unknown, signal?: AbortSignal): Promise<Response> {
    const headers = { Authorization: `Basic ${this.token()}`, 'Content-Type': 'application/json' };
    return fetch(address + path, { method: 'POST', headers, body: JSON.stringify(body), signal });
  }

  private async write(change: { path: string; data?: Fields; isPartial?: boolean }): Promise<void> {
    const reply = await this.request('', { ...change, data: pack(change.data) });
    if (!reply.ok) throw new Error(await reply.text());
  }

  /** Opens the connection anew with what is listened to now. */
  private connect(): void {
    this.connection?.abort();
    if (!this.listeners.size) return;
    const connection = (this.connection = new AbortController());
    this.listen(connection.signal).catch((failure: unknown) => {
      if (connection.signal.aborted) return;
      this.listeners.forEach(({ failed }) => failed?.(failure));
      setTimeout(() => !connection.signal.aborted && this.connect(), retryAfter);
    });
  }

  private async listen(signal: AbortSignal): Promise<void> {
    const wanted = [...this.listeners].map(([id, { collection, query }]) => ({
      id,
      collection,
      where: pack(query.where ?? {}),
      orderBy: query.orderBy,
    }));
    const reply = await this.request('/live', wanted, signal);
    if (!reply.ok || !reply.body) throw new Error(await reply.text());
    let rest = '';
    for await (const text of reply.body.pipeThrough(new TextDecoderStream()) as unknown as AsyncIterable<string>) {
      const lines = (rest + text).split('\n');
      rest = lines.pop()!;
      for (const line of lines) {
        const { id, found } = JSON.parse(line, unpack) as { id: string; found: StoredDocument[] };
        this.listeners.get(id)?.next(found);
      }
    }
    throw new Error('The connection has ended.');
  }
}
