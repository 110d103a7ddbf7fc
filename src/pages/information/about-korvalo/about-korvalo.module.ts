import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { AboutKorvaloPage } from './about-korvalo.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: AboutKorvaloPage }])] })
export default class AboutKorvaloPageModule {}
