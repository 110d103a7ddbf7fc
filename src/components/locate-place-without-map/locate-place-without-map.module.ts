/*
 * Routes the empty child path to the page; as default export, `loadChildren` can import it
 * directly.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { LocatePlaceWithoutMapPage } from './locate-place-without-map.page.ts';

@NgModule({ imports: [RouterModule.forChild([{ path: '', component: LocatePlaceWithoutMapPage }])] })
export default class LocatePlaceWithoutMapPageModule {}
