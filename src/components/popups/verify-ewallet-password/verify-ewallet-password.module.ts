import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { VerifyEwalletPasswordPage } from './verify-ewallet-password.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: VerifyEwalletPasswordPage }])] })
export default class VerifyEwalletPasswordPageModule {}
