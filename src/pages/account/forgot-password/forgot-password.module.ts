import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { ForgotPasswordPage } from './forgot-password.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: ForgotPasswordPage }])] })
export default class ForgotPasswordPageModule {}
