/*
 * Maps the module's empty child path to the add-money form, so loading it shows that form.
 */
import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { AddMoneyPage } from './add-money.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: AddMoneyPage }])] })
export default class AddMoneyPageModule {}
