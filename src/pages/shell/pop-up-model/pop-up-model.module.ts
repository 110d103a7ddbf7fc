/*
 * Provides a single child route whose empty path shows PopUpModelPage, for routing through the
 * default export.
 */
import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { PopUpModelPage } from './pop-up-model.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: PopUpModelPage }])] })
export default class PopUpModelPageModule {}
