/*
 * Registers the customer support page at the empty child path, through the module's providers.
 */
import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { CustomerSupportPage } from './customer-support.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: CustomerSupportPage }])] })
export default class CustomerSupportPageModule {}
