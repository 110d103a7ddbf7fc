import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';

/** The form opens only as a modal. Its address redirects to the list of addresses, from where it can be opened. */
@NgModule({
  providers: [childRoutes([{ path: '', pathMatch: 'full', redirectTo: '/my-address' }])],
})
export default class AddAddressPageModule {}
