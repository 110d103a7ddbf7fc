/*
 * Registers a child route with an empty path that shows the withdrawal form.
 */
import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { EncashRequestPage } from './encash-request.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: EncashRequestPage }])] })
export default class EncashRequestPageModule {}
