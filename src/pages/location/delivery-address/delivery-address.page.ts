/*
 * Supplies the texts for an address form and leads on to the payment page.
 */
import { Component, inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { IONIC } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';

/** Only the layout of an address form: what the customer types is not stored. */
@Component({
  selector: 'app-delivery-address',
  templateUrl: './delivery-address.page.html',
  styleUrl: './delivery-address.page.css',
  imports: [IONIC, SHARED],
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

  /**
   * Passes nothing from the form to the next page. Ionic resolves a path given as a string from
   * the root, so 'payment' works without a leading slash. `void` marks that the result of the
   * navigation is not awaited.
   */
  protected openPayment(): void {
    void this.navigation.navigateForward('payment');
  }
}
