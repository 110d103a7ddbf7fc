/*
 * Maps the empty child path to CommingSoonPage, so the module's own route shows it.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { CommingSoonPage } from './comming-soon.page.ts';

@NgModule({ imports: [RouterModule.forChild([{ path: '', component: CommingSoonPage }])] })
export default class CommingSoonPageModule {}
