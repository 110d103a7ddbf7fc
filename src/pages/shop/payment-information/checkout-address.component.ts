/*
 * Shows one address of the order in a panel under a heading given by the parent. The operator's
 * switches decide which parts appear: the template checks the one for the company, and
 * `enabledAddressLine` the ones for the address line. Phone and email depend only on being filled
 * in, and are set left to right so that a right-to-left language doesn't reorder them.
 */
import { Component, computed, input } from '@angular/core';
import { addIcons } from 'ionicons';
import { callOutline, homeOutline, mailOutline } from 'ionicons/icons';
import { IONIC } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import type { CustomerAddress } from '../../../records/location.ts';
import { toTagLabel } from '../../../services/place/address-tag.ts';
import { enabledAddressLine } from './enabled-address-line.ts';

addIcons({ callOutline, homeOutline, mailOutline });

@Component({
  selector: 'app-checkout-address',
  template: `
    @let shown = address();
    <h2>{{ heading() | labelname }}</h2>
    <div class="row top">
      <ion-icon name="home-outline" aria-hidden="true" />
      <p>
        <b>{{ tagLabel() | labelname }}</b>
        @if (shown.CompanyEnabled && shown.Company) {
          <br />
          <bdi>{{ shown.Company }}</bdi>
        }
        <br />
        <bdi>{{ addressLine() }}</bdi>
        @if (shown.FormattedCustomAddressAttributes) {
          <span [innerHTML]="shown.FormattedCustomAddressAttributes | safeHtml"></span>
        }
      </p>
    </div>
    @if (shown.PhoneNumber) {
      <div class="row">
        <ion-icon name="call-outline" aria-hidden="true" />
        <span dir="ltr">{{ shown.PhoneNumber }}</span>
      </div>
    }
    @if (shown.Email) {
      <div class="row">
        <ion-icon name="mail-outline" aria-hidden="true" />
        <span dir="ltr">{{ shown.Email }}</span>
      </div>
    }
  `,
  imports: [IONIC, SHARED],
  host: { class: 'panel' },
})
export class CheckoutAddressComponent {
  /** The key of the label for the heading. */
  readonly heading = input.required<string>();
  readonly address = input.required<CustomerAddress>();

  /**
   * Gives a key and not a text; the template translates it with `labelname`.
   */
  protected readonly tagLabel = computed(() => toTagLabel(this.address().Tag));
  /**
   * If the postal code is the only part switched on, the line is built from the city and the
   * postal code, and the other parts are passed as null.
   */
  protected readonly addressLine = computed(() => enabledAddressLine(this.address()));
}
