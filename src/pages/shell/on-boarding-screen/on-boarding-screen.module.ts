/*
 * Provides a single child route whose empty path shows OnBoardingScreenPage, for routing through
 * the default export.
 */
import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { OnBoardingScreenPage } from './on-boarding-screen.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: OnBoardingScreenPage }])] })
export default class OnBoardingScreenPageModule {}
