/*
 * Registers the category list as the route at the empty child path, so it opens at the path that
 * loads this module.
 */
import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { ServiceBookingServiceCategoryListPage } from './service-booking-service-category-list.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: ServiceBookingServiceCategoryListPage }])] })
export default class ServiceBookingServiceCategoryListPageModule {}
