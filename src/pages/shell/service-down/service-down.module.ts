/*
 * Provides a single child route whose empty path shows ServiceDownPage, for routing through the
 * default export.
 */
import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { ServiceDownPage } from './service-down.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: ServiceDownPage }])] })
export default class ServiceDownPageModule {}
