import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';

/**
 * The form for a new address opens only as a modal. Its URL redirects to the list of saved addresses, where a button
 * opens the form.
 */
@NgModule({
  providers: [childRoutes([{ path: '', pathMatch: 'full', redirectTo: '/my-address' }])],
})
export default class AddAddressPageModule {}
