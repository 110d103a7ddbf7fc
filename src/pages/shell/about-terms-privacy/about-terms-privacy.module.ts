/*
 * Maps the empty child path to `AboutTermsPrivacyPage`, so that loading this module shows the
 * page.
 */
import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { AboutTermsPrivacyPage } from './about-terms-privacy.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: AboutTermsPrivacyPage }])] })
export default class AboutTermsPrivacyPageModule {}
