/*
 * Provides a single child route whose empty path shows SplashScreenPage, for routing through the
 * default export.
 */
import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { SplashScreenPage } from './splash-screen.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: SplashScreenPage }])] })
export default class SplashScreenPageModule {}
