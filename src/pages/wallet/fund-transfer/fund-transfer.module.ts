/*
 * Registers a child route with an empty path that shows the transfer form.
 */
import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { FundTransferPage } from './fund-transfer.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: FundTransferPage }])] })
export default class FundTransferPageModule {}
