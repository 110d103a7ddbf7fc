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

/** The routes of all other pages. They load with the first such page, to keep the code of the first visit small. */
const areas = () => import('./routes/areas.ts');

if (location.pathname !== '/') void loadInBackground(areas);

/** All routes. If none matches a URL, the navigation fails and the current page stays open. */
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
