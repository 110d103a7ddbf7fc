/*
 * Shows addresses as a group of radio buttons and hands the clicked one back to the parent through
 * a two-way binding. The parent owns both the list and the choice; nothing is loaded or saved
 * here.
 */
import { Component, input, model } from '@angular/core';
import { addIcons } from 'ionicons';
import { homeOutline } from 'ionicons/icons';
import { addressLine } from '../../../common/address-line.ts';
import { IONIC } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import type { CustomerAddress } from '../../../records/location.ts';
import { toTagLabel } from '../../../services/place/address-tag.ts';
import type { ChosenAddress } from '../goods-draft.ts';

// The template's name 'home-outline' is looked up among the registered icons, so the icon has to
// be added before it can be drawn.
addIcons({ homeOutline });

@Component({
  selector: 'app-address-choice',
  template: `
    <div class="addresses" role="radiogroup" [attr.aria-label]="label() | labelname">
      @for (address of addresses(); track address.Id) {
        <button
          class="box row top"
          role="radio"
          [class.active]="address.Id === chosen()?.Id"
          [attr.aria-checked]="address.Id === chosen()?.Id"
          (click)="chosen.set(address)"
        >
          <ion-icon name="home-outline" aria-hidden="true" />
          <span>
            <b>
              <bdi>{{ tagLabel(address) | labelname }}</bdi>
            </b>
            @if (address.CompanyEnabled && address.Company) {
              <br />
              <bdi>{{ address.Company }}</bdi>
            }
            <br />
            <bdi>{{ addressLine(address) }}</bdi>
            @if (address.PhoneNumber) {
              <br />
              <span dir="ltr">{{ address.PhoneNumber }}</span>
            }
          </span>
        </button>
      }
    </div>
  `,
  imports: [IONIC, SHARED],
})
export class AddressChoiceComponent {
  /** The key of the label that names the list for screen readers. */
  readonly label = input.required<string>();
  readonly addresses = input.required<readonly CustomerAddress[]>();
  /**
   * A click stores the whole address, but the template compares only the Ids. A choice therefore
   * stays marked when the parent reloads the list with new objects. While it is undefined, no
   * button is marked.
   */
  readonly chosen = model<ChosenAddress>();

  /**
   * Templates reach only members of their class, so the imported function needs a field.
   */
  protected readonly addressLine = addressLine;
  protected readonly tagLabel = ({ Tag }: CustomerAddress) => toTagLabel(Tag);
}
