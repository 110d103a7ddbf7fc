/*
 * Default-exports a module that passes childRoutes a single route: the empty path shows
 * AppSetupPage.
 */
import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { AppSetupPage } from './app-setup.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: AppSetupPage }])] })
export default class AppSetupPageModule {}
