import type { Provider } from '@angular/core';
import { ROUTES, type Routes } from '@angular/router';

/**
 * Declares the routes below a page module. It does the same as `RouterModule.forChild`, which would make the code that
 * every visit loads a tenth larger.
 */
export const childRoutes = (routes: Routes): Provider => ({ provide: ROUTES, multi: true, useValue: routes });
