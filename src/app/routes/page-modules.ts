import type { Type } from '@angular/core';
import type { Routes } from '@angular/router';
import { loadNow } from '../../utility/pages/load-code.ts';

/** For each path, the page module or a function that loads it. */
export type PageModules = Record<string, () => Type<unknown> | Promise<{ default: Type<unknown> }>>;

/** Creates the routes for page modules. Each module is loaded when its path is first opened. */
export const routes = (modules: PageModules): Routes =>
  Object.entries(modules).map(([path, load]) => ({
    path,
    loadChildren: () => loadNow<Type<unknown> | { default: Type<unknown> }>(load),
  }));
