import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { VerifyOtpPage } from './verify-otp.page.ts';

@NgModule({ imports: [RouterModule.forChild([{ path: '', component: VerifyOtpPage }])] })
export default class VerifyOtpPageModule {}
