import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { SignupSuccessPage } from './signup-success.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: SignupSuccessPage }])] })
export default class SignupSuccessPageModule {}
