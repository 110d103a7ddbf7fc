/*
 * Provides the route that shows `MainSearchPagePage` at the empty path below its parent.
 */
import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { MainSearchPagePage } from './main-search-page.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: MainSearchPagePage }])] })
export default class MainSearchPagePageModule {}
