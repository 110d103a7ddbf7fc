import { environment } from '../environments/environment.ts';
import {
  newDocumentId,
  type DocumentStore,
  type Fields,
  type Query,
  type StoredDocument,
  type StoreFailure,
} from './document-store.ts';
import { request } from './request.ts';

interface Listener {
  collection: string;
  query: Query;
  next: (found: StoredDocument[]) => void;
  failed?: (failure: unknown) => void;
}

/** One message of the live connection: the new result of a query. For an unchanged document it has only the id. */
interface LiveResult {
  id: string;
  found: (StoredDocument | string)[];
}

const address = `${environment.hosted}documents`;
/**
 * The server sends something at least every 20 seconds. If nothing comes for this long, the connection is treated as
 * lost.
 */
const timeoutMs = 45_000;

/** Replaces each date by `{ $date: milliseconds }`, because JSON has no dates. */
function encodeDates(value: unknown): unknown {
  if (value instanceof Date) return { $date: value.getTime() };
  if (Array.isArray(value)) return value.map(encodeDates);
  if (typeof value !== 'object' || value === null) return value;
  return Object.fromEntries(Object.entries(value).map(([name, part]) => [name, encodeDates(part)]));
}

const decodeDate = (_name: string, value: unknown) =>
  typeof value === 'object' && value !== null && '$date' in value ? new Date(value.$date as number) : value;

const failureOf = async (reply: Response): Promise<StoreFailure> =>
  Object.assign(new Error(await reply.text()), { status: reply.status });

/**
 * The database on the application's own server. All queries share one live connection, because browsers allow only a
 * few connections to a server.
 */
export class HostedStore implements DocumentStore {
  private readonly token: () => string;
  private readonly listeners = new Map<string, Listener>();
  private connection?: AbortController;
  private connectTimer?: ReturnType<typeof setTimeout>;

  constructor(token: () => string) {
    this.token = token;
  }

  async add(collection: string, data: Fields): Promise<string> {
    const id = newDocumentId();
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
    const id = newDocumentId();
    this.listeners.set(id, { collection, query, next, failed });
    this.connectTimer ??= setTimeout(() => this.connect()); // queries that start together open one connection
    return () => {
      this.listeners.delete(id);
      if (!this.listeners.size) this.disconnect();
    };
  }

  private post(path: string, body: unknown, options: RequestInit = {}): Promise<Response> {
    const headers = { Authorization: `Basic ${this.token()}`, 'Content-Type': 'application/json' };
    return request(address + path, { method: 'POST', headers, body: JSON.stringify(body), ...options });
  }

  private async write(change: { path: string; data?: Fields; isPartial?: boolean }): Promise<void> {
    const reply = await this.post('', { ...change, data: encodeDates(change.data) });
    if (!reply.ok) throw await failureOf(reply);
  }

  /** The queries are sent when the connection opens, so new queries need a new connection. */
  private connect(): void {
    this.connectTimer = undefined;
    this.disconnect();
    if (!this.listeners.size) return;
    const connection = (this.connection = new AbortController());
    this.listen(connection).catch((failure: unknown) => {
      if (this.connection !== connection) return;
      const endedListeners = [...this.listeners.values()];
      this.listeners.clear();
      endedListeners.forEach(({ failed }) => failed?.(failure));
    });
  }

  private disconnect(): void {
    this.connection?.abort();
    this.connection = undefined;
  }

  private async listen(connection: AbortController): Promise<void> {
    const queries = [...this.listeners].map(([id, { collection, query }]) => ({
      id,
      collection,
      where: encodeDates(query.where ?? {}),
      orderBy: query.orderBy,
    }));
    const giveUp = () => connection.abort();
    const { signal } = connection;
    const reply = await withTimeout(this.post('/live', queries, { signal }), giveUp);
    if (!reply.ok || !reply.body) throw await failureOf(reply);
    const documentsByQuery = new Map<string, Map<string, StoredDocument>>();
    for await (const text of lines(reply.body, giveUp)) {
      const { id, found } = JSON.parse(text, decodeDate) as LiveResult;
      const documents = found.map((one) => (typeof one === 'string' ? documentsByQuery.get(id)!.get(one)! : one));
      documentsByQuery.set(id, new Map(documents.map((one) => [one.id, one])));
      this.listeners.get(id)?.next(documents);
    }
    throw new Error('The connection has ended.');
  }
}

/** Calls `giveUp` if no answer comes in time, because a lost connection doesn't always cause an error. */
function withTimeout<T>(answer: Promise<T>, giveUp: () => void): Promise<T> {
  const timer = setTimeout(giveUp, timeoutMs);
  return answer.finally(() => clearTimeout(timer));
}

/** Returns each line as soon as it has arrived. Empty lines, which only keep the connection open, are left out. */
async function* lines(body: ReadableStream<Uint8Array<ArrayBuffer>>, giveUp: () => void): AsyncGenerator<string> {
  const reader = body.pipeThrough(new TextDecoderStream()).getReader();
  for (let incompleteLine = ''; ;) {
    const { done, value } = await withTimeout(reader.read(), giveUp);
    if (done) return;
    const parts = (incompleteLine + value).split('\n');
    incompleteLine = parts.pop()!;
    yield* parts.filter(Boolean);
  }
}
