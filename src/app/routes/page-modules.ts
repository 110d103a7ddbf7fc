/*
 * Turns a record of paths and loaders into lazy Angular routes, in the order of the record's keys,
 * and passes each loader to `loadNow`.
 */
import type { Type } from '@angular/core';
import type { Routes } from '@angular/router';
import { loadNow } from '../../utility/pages/load-code.ts';

/**
 * A loader may return the class itself, as `sign-in` does in `startPages`, or a promise of a
 * module whose default export is the class. Angular's router accepts both forms.
 */
export type PageModules = Record<string, () => Type<unknown> | Promise<{ default: Type<unknown> }>>;

export const createRoutes = (modules: PageModules): Routes =>
  Object.entries(modules).map(([path, load]) => ({
    path,
    loadChildren: () => loadNow<Type<unknown> | { default: Type<unknown> }>(load),
  }));
