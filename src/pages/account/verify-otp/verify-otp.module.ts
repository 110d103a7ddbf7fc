import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { VerifyOtpPage } from './verify-otp.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: VerifyOtpPage }])] })
export default class VerifyOtpPageModule {}
