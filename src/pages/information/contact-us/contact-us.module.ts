import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { ContactUsPage } from './contact-us.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: ContactUsPage }])] })
export default class ContactUsPageModule {}
