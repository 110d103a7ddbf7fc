import { NgModule } from '@angular/core';
import {
  provideRouter,
  withDisabledInitialNavigation,
  withNavigationErrorHandler,
  withRouterConfig,
} from '@angular/router';
import { loadInBackground, loadNow } from '../utility/pages/load-code.ts';
import { replaceMissingFirstPage } from './missing-first-page.ts';
import { closeOverlayFirst } from './overlay-first.ts';
import { routes } from './routes/page-modules.ts';
import { start } from './routes/start.ts';
import { showTapFirst } from './tap-first.ts';

/**
 * The routes of the pages that aren't in `start`. They are in files of their own, so that the first visit loads less
 * code.
 */
const areas = () => import('./routes/areas.ts');

if (location.pathname !== '/') void loadInBackground(areas);

/**
 * There is no route for unknown URLs: the navigation fails, and the current page stays open. Only for an unknown first
 * page, `replaceMissingFirstPage` opens another one.
 */
const allRoutes = [...routes(start), { path: '', loadChildren: () => loadNow(areas) }];

@NgModule({
  providers: [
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
