/*
 * Shows one payment method as an icon and its translated name. The icon depends only on the
 * method's system name, so a renamed or translated method keeps it.
 */
import { Component, computed, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { cashOutline, globeOutline, walletOutline } from 'ionicons/icons';
import { PaymentMethods } from '../../../common/app-constant.ts';
import type { PaymentMethodOption } from '../../../records/food-order.ts';
import { LabelnamePipe } from '../../pipes/labelname.pipe.ts';

// Ionicons finds an icon by name only once it is registered, so each name returned below needs its
// entry here.
addIcons({ cashOutline, globeOutline, walletOutline });

@Component({
  selector: 'app-payment-method',
  template: `
    <ion-icon [name]="icon()" aria-hidden="true" />
    {{ method().Name | labelname }}
  `,
  host: { class: 'way' },
  imports: [IonIcon, LabelnamePipe],
})
export class PaymentMethodComponent {
  readonly method = input.required<PaymentMethodOption>();
  protected readonly icon = computed(() => {
    const { COD, EWallet } = PaymentMethods;
    const name = this.method().PaymentMethodSystemName;
    // Any method other than these two gets the globe, including one that the operator adds later.
    return name === COD ? 'cash-outline' : name === EWallet ? 'wallet-outline' : 'globe-outline';
  });
}
