import { randomUUID } from 'node:crypto';

export interface StoredFile {
  /** The name that a download keeps. */
  name: string;
  /** MIME type. */
  type: string;
  content: () => Buffer | Promise<Buffer>;
  /** The customer who sent it. */
  senderId?: number;
}

/** Invoices, documents and photographs. A plain browser window opens them without a login, so nobody can guess a path. */
export class StoredFiles {
  private readonly files = new Map<string, StoredFile>();

  /** Gives the paper's path below the site address. */
  store(file: StoredFile): string {
    const path = `files/${randomUUID()}/${encodeURIComponent(file.name)}`;
    this.files.set(path, file);
    return path;
  }

  find(path: string): StoredFile | undefined {
    return this.files.get(path);
  }
}
