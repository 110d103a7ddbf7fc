/*
 * Shows the password page at the empty child path, so the importing route's path leads there.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { VerifyEwalletPasswordPage } from './verify-ewallet-password.page.ts';

@NgModule({ imports: [RouterModule.forChild([{ path: '', component: VerifyEwalletPasswordPage }])] })
export default class VerifyEwalletPasswordPageModule {}
