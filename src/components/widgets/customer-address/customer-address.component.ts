/*
 * Shows one address as a panel, with a picture and a label for its tag and the address as a line.
 * All three are computed from the `address` input and follow it. The host gets the class
 * `unserved` only if `IsServiceable` is exactly false, so an address that lacks the field isn't
 * marked.
 */
import { Component, computed, input, output } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { callOutline, mailOutline, pencil } from 'ionicons/icons';
import { addressLine } from '../../../common/address-line.ts';
import type { CustomerAddress } from '../../../records/location.ts';
import { toTagLabel } from '../../../services/place/address-tag.ts';
import { LabelnamePipe } from '../../pipes/labelname.pipe.ts';
import { TitleCasePipe } from '../../pipes/title-case.pipe.ts';

addIcons({ callOutline, mailOutline, pencil });

const tagPictures: Partial<Record<string, string>> = { Home: 'hometow', Work: 'skyline' };

@Component({
  selector: 'app-customer-address',
  templateUrl: './customer-address.component.html',
  styleUrl: './customer-address.component.css',
  imports: [IonIcon, LabelnamePipe, TitleCasePipe],
  host: { class: 'panel', '[class.unserved]': 'address().IsServiceable === false' },
})
export class CustomerAddressComponent {
  readonly address = input<Partial<CustomerAddress>>({});
  readonly isediteButton = input(false);
  readonly nonServiceable = input('');
  readonly editAddressCustomer = output<Partial<CustomerAddress>>();

  /**
   * 'Home' gives assets/icon/hometow.png; a missing tag or one that `tagPictures` doesn't list
   * gives pin.png.
   */
  protected readonly picture = computed(() => `assets/icon/${tagPictures[this.address().Tag ?? ''] ?? 'pin'}.png`);
  protected readonly tag = computed(() => toTagLabel(this.address().Tag));
  protected readonly addressLine = computed(() => addressLine(this.address()));

  /**
   * Only null and undefined count as missing: 0, false and an empty text are values.
   */
  protected hasValue(value: unknown): boolean {
    return value !== null && value !== undefined;
  }
}
