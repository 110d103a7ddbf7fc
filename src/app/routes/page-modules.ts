import type { LoadChildren, Routes } from '@angular/router';

/** Page modules by their paths. */
export type PageModules = Record<string, LoadChildren>;

/** Each page module is loaded when its path is first opened. */
export const routes = (modules: PageModules): Routes =>
  Object.entries(modules).map(([path, loadChildren]) => ({ path, loadChildren }));
