/*
 * Default-exports a module whose one route shows AwardDetailsPage at the empty child path.
 */
import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { AwardDetailsPage } from './award-details.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: AwardDetailsPage }])] })
export default class AwardDetailsPageModule {}
