/*
 * Registers TermsOfServicePage under an empty path, which adds no segment to the page's address.
 */
import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { TermsOfServicePage } from './terms-of-service.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: TermsOfServicePage }])] })
export default class TermsOfServicePageModule {}
