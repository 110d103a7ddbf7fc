/*
 * Gives the page a route with an empty path; `Popups.choosePlace` loads the page class directly
 * instead.
 */
import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { LocatePlaceWithoutMapPage } from './locate-place-without-map.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: LocatePlaceWithoutMapPage }])] })
export default class LocatePlaceWithoutMapPageModule {}
