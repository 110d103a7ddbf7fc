import { Component, inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { KIT } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';

/** An address form that opens the payment page, without storing what the customer has typed. */
@Component({
  selector: 'app-delivery-address',
  templateUrl: './delivery-address.page.html',
  styleUrl: './delivery-address.page.css',
  imports: [KIT, SHARED],
})
export class DeliveryAddressPage {
  private readonly navigation = inject(NavController);

  protected readonly fields = [
    { label: 'Name', placeholder: 'Enter Name' },
    { label: 'Flat/House/Office No.', placeholder: 'Enter Flat/House/Office..' },
    { label: 'Street/Society/Office Name', placeholder: 'Enter Street/Society/Office...' },
    { label: 'Locality', placeholder: 'Enter Locality' },
  ];
  protected readonly addressNames = ['Home', 'Office', 'Others'];

  protected save(): void {
    void this.navigation.navigateForward('payment');
  }
}
