import { randomUUID } from 'node:crypto';

export interface Paper {
  /** The name that a download keeps. */
  name: string;
  /** MIME type. */
  type: string;
  content: () => Buffer | Promise<Buffer>;
  /** The customer who sent it. */
  senderId?: number;
}

/** Invoices, documents and photographs. A plain browser window opens them without a login, so nobody can guess a path. */
export class Papers {
  private readonly kept = new Map<string, Paper>();

  /** Gives the paper's path below the site address. */
  keep(paper: Paper): string {
    const path = `files/${randomUUID()}/${encodeURIComponent(paper.name)}`;
    this.kept.set(path, paper);
    return path;
  }

  find(path: string): Paper | undefined {
    return this.kept.get(path);
  }
}
