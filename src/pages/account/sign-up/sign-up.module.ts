/*
 * Makes SignUpPage the page at the empty child path of this module's route.
 */
import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { SignUpPage } from './sign-up.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: SignUpPage }])] })
export default class SignUpPageModule {}
