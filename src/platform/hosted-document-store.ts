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
  onResult: (found: StoredDocument[]) => void;
  onFailure?: (failure: unknown) => void;
}

/** The new result of the query with this `id`. Documents that haven't changed are sent only as ids. */
interface LiveResult {
  id: string;
  found: (StoredDocument | string)[];
}

const documentsUrl = `${environment.cloudSimulationPath}documents`;
/**
 * After this time without any data, the connection is treated as lost. The server sends something at least every 20
 * seconds.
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

const toFailure = async (reply: Response): Promise<StoreFailure> =>
  Object.assign(new Error(await reply.text()), { status: reply.status });

/**
 * The database of the chats if no cloud project stores them. The server reports changes through a connection that stays
 * open. All queries share this connection, because browsers allow only a few to the same server.
 */
export class HostedStore implements DocumentStore {
  private readonly getToken: () => string;
  private readonly listeners = new Map<string, Listener>();
  private connectionAborter?: AbortController;
  private connectTimer?: ReturnType<typeof setTimeout>;

  constructor(getToken: () => string) {
    this.getToken = getToken;
  }

  async add(collection: string, data: Fields): Promise<string> {
    const id = newDocumentId();
    await this.set(`${collection}/${id}`, data);
    return id;
  }

  create(path: string, data: Fields): Promise<void> {
    return this.write({ path, data, isNew: true });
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
    onResult: (found: StoredDocument[]) => void,
    onFailure?: (failure: unknown) => void,
  ): () => void {
    const id = newDocumentId();
    this.listeners.set(id, { collection, query, onResult, onFailure });
    this.connectTimer ??= setTimeout(() => this.connect()); // queries that start together open one connection
    return () => {
      this.listeners.delete(id);
      if (!this.listeners.size) this.disconnect();
    };
  }

  private post(path: string, body: unknown, options: RequestInit = {}): Promise<Response> {
    const headers = { Authorization: `Basic ${this.getToken()}`, 'Content-Type': 'application/json' };
    return request(documentsUrl + path, { method: 'POST', headers, body: JSON.stringify(body), ...options });
  }

  private async write(change: { path: string; data?: Fields; isNew?: boolean; isPartial?: boolean }): Promise<void> {
    const reply = await this.post('', { ...change, data: encodeDates(change.data) });
    if (!reply.ok) throw await toFailure(reply);
  }

  /** Replaces the connection by a new one for all queries, because a query can't be added to an open connection. */
  private connect(): void {
    this.connectTimer = undefined;
    this.disconnect();
    if (!this.listeners.size) return;
    const connectionAborter = (this.connectionAborter = new AbortController());
    this.listen(connectionAborter).catch((failure: unknown) => {
      if (this.connectionAborter !== connectionAborter) return;
      const endedListeners = [...this.listeners.values()];
      this.listeners.clear();
      endedListeners.forEach(({ onFailure }) => onFailure?.(failure));
    });
  }

  private disconnect(): void {
    this.connectionAborter?.abort();
    this.connectionAborter = undefined;
  }

  private async listen(connectionAborter: AbortController): Promise<void> {
    const queries = [...this.listeners].map(([id, { collection, query }]) => ({
      id,
      collection,
      where: encodeDates(query.where ?? {}),
      orderBy: query.orderBy,
    }));
    const giveUp = () => connectionAborter.abort();
    const { signal } = connectionAborter;
    const reply = await withTimeout(this.post('/live', queries, { signal }), giveUp);
    if (!reply.ok || !reply.body) throw await toFailure(reply);
    const documentsByQuery = new Map<string, Map<string, StoredDocument>>();
    for await (const text of readLines(reply.body, giveUp)) {
      const { id, found } = JSON.parse(text, decodeDate) as LiveResult;
      const documents = found.map((one) => (typeof one === 'string' ? documentsByQuery.get(id)!.get(one)! : one));
      documentsByQuery.set(id, new Map(documents.map((one) => [one.id, one])));
      this.listeners.get(id)?.onResult(documents);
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
async function* readLines(body: ReadableStream<Uint8Array<ArrayBuffer>>, giveUp: () => void): AsyncGenerator<string> {
  const reader = body.pipeThrough(new TextDecoderStream()).getReader();
  for (let incompleteLine = ''; ;) {
    const { done, value } = await withTimeout(reader.read(), giveUp);
    if (done) return;
    const lines = (incompleteLine + value).split('\n');
    incompleteLine = lines.pop()!;
    yield* lines.filter(Boolean);
  }
}
