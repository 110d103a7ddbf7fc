import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { ChangePasswordPage } from './change-password.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: ChangePasswordPage }])] })
export default class ChangePasswordPageModule {}
