import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { OrderReturnPage } from './order-return.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: OrderReturnPage }])] })
export default class OrderReturnPageModule {}
