import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { CookiesPolicyPage } from './cookies-policy.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: CookiesPolicyPage }])] })
export default class CookiesPolicyPageModule {}
