/*
 * Registers PrivacyPolicyPage under an empty path, which adds no segment to the page's address.
 */
import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { PrivacyPolicyPage } from './privacy-policy.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: PrivacyPolicyPage }])] })
export default class PrivacyPolicyPageModule {}
