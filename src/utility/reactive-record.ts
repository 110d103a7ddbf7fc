import { signal } from '@angular/core';

function defineReactive<T extends object, Key extends keyof T>(target: T, key: Key, value: T[Key]): void {
  const cell = signal(value);
  Object.defineProperty(target, key, { get: cell, set: (next: T[Key]) => cell.set(next), enumerable: true });
}

/** A base class whose fields are signals behind plain properties: templates follow every assignment. */
export function reactiveRecord<T extends object>(defaults: () => T): new () => T {
  return class {
    constructor() {
      for (const [key, value] of Object.entries(defaults()))
        defineReactive(this as Record<string, unknown>, key, value);
    }
  } as new () => T;
}

/** The same for some fields of a record that is there already. Whoever shows the record sees what others assign. */
export function makeReactive<T extends object>(target: T, ...keys: (keyof T)[]): T {
  for (const key of keys) {
    if (!Object.getOwnPropertyDescriptor(target, key)?.get) defineReactive(target, key, target[key]);
  }
  return target;
}
