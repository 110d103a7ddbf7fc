/*
 * Provides a single child route whose empty path shows ViewImagePage, for routing through the
 * default export.
 */
import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { ViewImagePage } from './view-image.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: ViewImagePage }])] })
export default class ViewImagePageModule {}
