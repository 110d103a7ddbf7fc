/*
 * Registers a child route with an empty path, so the cashback statement opens at the module's own
 * path.
 */
import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { CashbackwalletAccountStatementPage } from './cashbackwallet-account-statement.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: CashbackwalletAccountStatementPage }])] })
export default class CashbackwalletAccountStatementPageModule {}
