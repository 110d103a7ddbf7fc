/*
 * Registers LocationDetectionPage under an empty path, which adds no segment to the page's
 * address.
 */
import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { LocationDetectionPage } from './location-detection.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: LocationDetectionPage }])] })
export default class LocationDetectionPageModule {}
