/*
 * Turns a saved address into a picture and a list of text parts, each with the separator that goes
 * before it. Both are computed from the `address` input, so they follow when another address is
 * handed in.
 */
import { TitleCasePipe } from '@angular/common';
import { Component, computed, input, output } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { callOutline, mailOutline, pencil } from 'ionicons/icons';
import type { CustomerAddress } from '../../records/location.ts';
import { LabelnamePipe } from '../pipes/labelname.pipe.ts';

addIcons({ callOutline, mailOutline, pencil });

/**
 * Keys are matched exactly, letter case included. Any other tag, or none, gets the pin.
 */
const pictures: Partial<Record<string, string>> = { Home: 'hometow', Work: 'skyline' };

/**
 * `String` would turn null into the word "null", so callers rule out missing values first.
 */
const titleCase = (text: unknown) => new TitleCasePipe().transform(String(text));

/** A saved address. Whoever shows it makes it tappable. */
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

  protected readonly picture = computed(() => `assets/icon/${pictures[this.address().Tag ?? ''] ?? 'pin'}.png`);
  /**
   * For "54 paprika row", "talvenna" and "460002" the parts read "54 Paprika Row,
   * Talvenna-460002". The code skips title case, which would turn "TA4 6OW" into "Ta4 6ow".
   */
  protected readonly line = computed(() => {
    const { Address1, Address2, City, ZipPostalCode, StateProvinceName, CountryName } = this.address();
    const name = (separator: string, text: unknown) => ({ separator, text: titleCase(text) });
    return [
      name('', Address1 ?? ''),
      ...(this.has(Address2) ? [name(', ', Address2)] : []),
      ...(this.has(City) ? [name(', ', City)] : []),
      ...(this.has(ZipPostalCode) ? [{ separator: '-', text: ZipPostalCode }] : []),
      ...(this.has(StateProvinceName) ? [name(', ', StateProvinceName)] : []),
      ...(this.has(CountryName) ? [name(', ', CountryName)] : []),
    ];
  });

  /**
   * Only null and undefined count as missing; an empty string or 0 is present.
   */
  protected has(value: unknown): boolean {
    return value !== null && value !== undefined;
  }
}
