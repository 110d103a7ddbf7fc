/*
 * Shows an address of a goods order as a panel, built entirely from its inputs. The name and the
 * address line are computed from the address, and contact data appear only if they are present.
 * The phone number is hidden only if `PhoneEnabled` is exactly false, whereas the fax number needs
 * `FaxEnabled` to be set.
 */
import { Component, computed, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { callOutline, fileTrayOutline, homeOutline, mailOutline } from 'ionicons/icons';
import { addressLine } from '../../common/address-line.ts';
import { LabelnamePipe } from '../../components/pipes/labelname.pipe.ts';
import type { GoodsOrderAddress } from '../../records/orders.ts';

addIcons({ callOutline, fileTrayOutline, homeOutline, mailOutline });

@Component({
  selector: 'app-goods-address',
  template: `
    @let place = address();
    <h2>{{ heading() | labelname }}</h2>
    <div class="row top">
      <ion-icon name="home-outline" aria-hidden="true" />
      <p>
        @if (name()) {
          <b>{{ name() }}</b>
          <br />
        }
        <bdi>{{ addressLine() }}</bdi>
      </p>
    </div>
    @if (showsEmail() && place.Email) {
      <div class="row">
        <ion-icon name="mail-outline" aria-hidden="true" />
        <bdi>{{ place.Email }}</bdi>
      </div>
    }
    @if (place.PhoneEnabled !== false && place.PhoneNumber) {
      <div class="row">
        <ion-icon name="call-outline" aria-hidden="true" />
        <span dir="ltr">{{ place.PhoneNumber }}</span>
      </div>
    }
    @if (place.FaxEnabled && place.FaxNumber) {
      <div class="row">
        <ion-icon name="file-tray-outline" aria-hidden="true" />
        <span dir="ltr">{{ place.FaxNumber }}</span>
      </div>
    }
  `,
  imports: [IonIcon, LabelnamePipe],
  host: { class: 'panel' },
})
export class GoodsAddressComponent {
  /** The label key of the heading. */
  readonly heading = input.required<string>();
  readonly address = input.required<GoodsOrderAddress>();
  /**
   * Off by default: a parent has to ask for the e-mail address.
   */
  readonly showsEmail = input(false);

  /**
   * Missing parts are dropped before joining, so a first name alone gets no trailing space.
   * Without both parts the result is '', and the template omits the bold line.
   */
  protected readonly name = computed(() =>
    [this.address().FirstName, this.address().LastName].filter(Boolean).join(' '),
  );
  /**
   * The call goes to the imported function, not to this field of the same name.
   */
  protected readonly addressLine = computed(() => addressLine(this.address()));
}
