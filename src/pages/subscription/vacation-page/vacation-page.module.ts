/*
 * Registers `VacationPagePage` under the empty child path, so this module adds no path segment.
 */
import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { VacationPagePage } from './vacation-page.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: VacationPagePage }])] })
export default class VacationPagePageModule {}
