import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';

/** The form opens as a modal; its own address leads to the address book, which opens it. */
@NgModule({
  providers: [childRoutes([{ path: '', pathMatch: 'full', redirectTo: '/my-address' }])],
})
export default class AddAddressPageModule {}
