import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { LocationDetectionPage } from './location-detection.page.ts';

@NgModule({ imports: [RouterModule.forChild([{ path: '', component: LocationDetectionPage }])] })
export default class LocationDetectionPageModule {}
