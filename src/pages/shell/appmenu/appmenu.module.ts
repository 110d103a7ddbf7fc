/*
 * Default-exports a module whose one route shows AppmenuPage at the empty child path.
 */
import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { AppmenuPage } from './appmenu.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: AppmenuPage }])] })
export default class AppmenuPageModule {}
