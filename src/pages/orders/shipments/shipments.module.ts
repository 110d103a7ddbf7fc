/*
 * Maps the empty child path to `ShipmentsPage`, so that loading this module shows the page.
 */
import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { ShipmentsPage } from './shipments.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: ShipmentsPage }])] })
export default class ShipmentsPageModule {}
