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

/** All further pages. Their table alone would be a tenth of the start's code, so it is loaded with the first of them. */
const areas = () => import('./routes/areas.ts');

if (location.pathname !== '/') void loadInBackground(areas);

/** A path that no table serves fails, and the page stays. */
const table = [...routes(start), { path: '', loadChildren: () => loadNow(areas) }];

@NgModule({
  providers: [
    provideRouter(
      [
        {
          path: '',
          canActivateChild: [closeOverlayFirst, showTapFirst],
          children: [{ path: '', pathMatch: 'full', children: [] }, ...table],
        },
      ],
      withDisabledInitialNavigation(),
      withNavigationErrorHandler(replaceMissingFirstPage),
      withRouterConfig({ canceledNavigationResolution: 'computed' }),
    ),
  ],
})
export class AppRoutingModule {}
