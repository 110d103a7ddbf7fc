/*
 * Offers `CommingSoonPage` at the empty child path; the class itself holds no code.
 */
import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { CommingSoonPage } from './comming-soon.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: CommingSoonPage }])] })
export default class CommingSoonPageModule {}
