import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';

/** The form opens as a modal; its own address leads to the address book, which opens it. */
@NgModule({
  imports: [RouterModule.forChild([{ path: '', pathMatch: 'full', redirectTo: '/my-address' }])],
})
export default class AddAddressPageModule {}
