/*
 * Registers MyAddressPage under an empty path, which adds no segment to the page's address.
 */
import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { MyAddressPage } from './my-address.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: MyAddressPage }])] })
export default class MyAddressPageModule {}
