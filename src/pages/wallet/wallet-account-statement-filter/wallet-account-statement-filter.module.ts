/*
 * Registers `WalletAccountStatementFilterPage` at the empty path, so it opens at the path that
 * loads this module.
 */
import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { WalletAccountStatementFilterPage } from './wallet-account-statement-filter.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: WalletAccountStatementFilterPage }])] })
export default class WalletAccountStatementFilterPageModule {}
