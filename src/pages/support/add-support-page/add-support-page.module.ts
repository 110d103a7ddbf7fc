/*
 * Registers `AddSupportPagePage` under the empty child path, so this module adds no path segment.
 */
import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { AddSupportPagePage } from './add-support-page.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: AddSupportPagePage }])] })
export default class AddSupportPagePageModule {}
