import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { SocialSignInPage } from './social-sign-in.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: SocialSignInPage }])] })
export default class SocialSignInPageModule {}
