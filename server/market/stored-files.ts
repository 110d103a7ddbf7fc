import { randomUUID } from 'node:crypto';

export interface StoredFile {
  /** The file name for downloads. */
  name: string;
  type: string; // the MIME type, such as "image/webp"
  content: () => Buffer | Promise<Buffer>;
  /** Id of the customer who uploaded the file; missing if the server created it. */
  senderId?: number;
}

/**
 * Stored files, such as invoices, documents and photos. Browsers open them without a login, so each path contains a
 * random id that nobody can guess.
 */
export class StoredFiles {
  private readonly files = new Map<string, StoredFile>();

  /** Stores a file and returns its path, relative to the site's URL. */
  store(file: StoredFile): string {
    const path = `files/${randomUUID()}/${encodeURIComponent(file.name)}`;
    this.files.set(path, file);
    return path;
  }

  find(path: string): StoredFile | undefined {
    return this.files.get(path);
  }
}
