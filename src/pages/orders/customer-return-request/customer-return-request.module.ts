/*
 * Registers CustomerReturnRequestPage under an empty path, which adds no segment to the page's
 * address.
 */
import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { CustomerReturnRequestPage } from './customer-return-request.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: CustomerReturnRequestPage }])] })
export default class CustomerReturnRequestPageModule {}
