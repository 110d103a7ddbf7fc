import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { ServiceShoppingCartPage } from './service-booking-cart.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: ServiceShoppingCartPage }])] })
export default class ServiceShoppingCartPageModule {}
