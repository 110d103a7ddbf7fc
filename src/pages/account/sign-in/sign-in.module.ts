/*
 * Registers SignInPage for the empty path below the route that loads this module.
 */
import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { SignInPage } from './sign-in.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: SignInPage }])] })
export default class SignInPageModule {}
