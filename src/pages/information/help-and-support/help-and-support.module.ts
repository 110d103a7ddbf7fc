import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { HelpAndSupportPage } from './help-and-support.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: HelpAndSupportPage }])] })
export default class HelpAndSupportPageModule {}
