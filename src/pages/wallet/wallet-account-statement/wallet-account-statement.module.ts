/*
 * Registers `WalletAccountStatementPage` at the empty path, so it opens at the path that loads
 * this module.
 */
import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { WalletAccountStatementPage } from './wallet-account-statement.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: WalletAccountStatementPage }])] })
export default class WalletAccountStatementPageModule {}
