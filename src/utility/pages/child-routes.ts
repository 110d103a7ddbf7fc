import type { Provider } from '@angular/core';
import { ROUTES, type Routes } from '@angular/router';

/** The paths below a page module's own. `RouterModule.forChild` says the same, and makes the start a tenth larger. */
export const childRoutes = (routes: Routes): Provider => ({ provide: ROUTES, multi: true, useValue: routes });
