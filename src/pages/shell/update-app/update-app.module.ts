/*
 * Provides a single child route whose empty path shows UpdateAppPage, for routing through the
 * default export.
 */
import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { UpdateAppPage } from './update-app.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: UpdateAppPage }])] })
export default class UpdateAppPageModule {}
