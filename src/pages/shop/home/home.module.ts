/*
 * Provides the route that shows `HomePage` at the empty path below its parent.
 */
import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { HomePage } from './home.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: HomePage }])] })
export default class HomePageModule {}
