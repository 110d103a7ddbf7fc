/*
 * Registers `WalletChangePasswordPage` at the empty path, so it opens at the path that loads this
 * module.
 */
import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { WalletChangePasswordPage } from './wallet-change-password.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: WalletChangePasswordPage }])] })
export default class WalletChangePasswordPageModule {}
