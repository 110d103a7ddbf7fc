import { signal } from '@angular/core';

/** A base class whose fields are signals behind plain properties: templates follow every assignment. */
export function record<T extends object>(defaults: () => T): new () => T {
  return class {
    constructor() {
      for (const [key, value] of Object.entries(defaults())) {
        const cell = signal<unknown>(value);
        Object.defineProperty(this, key, { get: cell, set: (next) => cell.set(next), enumerable: true });
      }
    }
  } as new () => T;
}
