import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { OrderListPage } from './order-list.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: OrderListPage }])] })
export default class OrderListPageModule {}
