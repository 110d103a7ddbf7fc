import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { MyAddressPage } from './my-address.page.ts';

@NgModule({ imports: [RouterModule.forChild([{ path: '', component: MyAddressPage }])] })
export default class MyAddressPageModule {}
