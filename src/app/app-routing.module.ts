import { NgModule } from '@angular/core';
import {
  provideRouter,
  withDisabledInitialNavigation,
  withNavigationErrorHandler,
  withRouterConfig,
} from '@angular/router';
import { loadInBackground, loadNow } from '../utility/pages/load-code.ts';
import { LOAD_PAGE_CODE } from '../utility/pages/page-code.ts';
import { replaceMissingFirstPage } from './missing-first-page.ts';
import { closeOverlayFirst } from './browser-back-button.ts';
import { createRoutes } from './routes/page-modules.ts';
import { startPages } from './routes/start.ts';
import { showTapFirst } from './tap-first.ts';

/**
 * Loads the routes of the pages that aren't in `startPages`. They are in files of their own, so that the first visit
 * loads less code.
 */
const loadAreas = () => import('./routes/areas.ts');

if (location.pathname !== '/') void loadInBackground(loadAreas, true);

/**
 * There is no route for unknown URLs: the navigation fails, and the current page stays open. But if the first page is
 * unknown, `replaceMissingFirstPage` opens another page.
 */
const startRoutes = createRoutes(startPages);
const allRoutes = [...startRoutes, { path: '', loadChildren: () => loadNow(loadAreas) }];

/** The route of a page calls the same function when it opens. The browser then returns the code that it has loaded. */
async function loadPageCode(path: string): Promise<void> {
  const { default: routes } = await loadNow(loadAreas);
  await [...startRoutes, ...routes].find((route) => route.path === path)!.loadChildren!();
}

@NgModule({
  providers: [
    { provide: LOAD_PAGE_CODE, useValue: loadPageCode },
    provideRouter(
      [
        {
          path: '',
          canActivateChild: [closeOverlayFirst, showTapFirst],
          children: [{ path: '', pathMatch: 'full', children: [] }, ...allRoutes],
        },
      ],
      withDisabledInitialNavigation(),
      withNavigationErrorHandler(replaceMissingFirstPage),
      withRouterConfig({ canceledNavigationResolution: 'computed' }),
    ),
  ],
})
export class AppRoutingModule {}
