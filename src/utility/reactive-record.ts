import { signal } from '@angular/core';

function defineReactive<T extends object, Key extends keyof T>(target: T, key: Key, value: T[Key]): void {
  const field = signal(value);
  Object.defineProperty(target, key, { get: field, set: (next: T[Key]) => field.set(next), enumerable: true });
}

/** Creates a base class with reactive fields: when one changes, every template that shows it updates. */
export function reactiveRecord<T extends object>(defaults: () => T): new () => T {
  return class {
    constructor() {
      for (const [key, value] of Object.entries(defaults()))
        defineReactive(this as Record<string, unknown>, key, value);
    }
  } as new () => T;
}

/** Makes some fields of an existing record reactive: when one changes, every template that shows it updates. */
export function makeReactive<T extends object>(target: T, ...keys: (keyof T)[]): T {
  for (const key of keys) {
    if (!Object.getOwnPropertyDescriptor(target, key)?.get) defineReactive(target, key, target[key]);
  }
  return target;
}
