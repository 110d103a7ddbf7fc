import type { Provider } from '@angular/core';
import { ROUTES, type Routes } from '@angular/router';

/**
 * Declares the routes of a page module. `RouterModule.forChild` does the same, but would add 10 % to the code that
 * every visit has to load.
 */
export const childRoutes = (routes: Routes): Provider => ({ provide: ROUTES, multi: true, useValue: routes });
