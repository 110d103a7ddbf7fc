/*
 * Connects the field descriptions to `AddressForm`, which holds the edited address. Typed text,
 * tags and picked entries are handed to that form, and the signals computed from its address then
 * update what is shown. A pick loads the entries first, then opens the selection popup and passes
 * the answer back. The only state kept here is whether the customer chose the tag "Other".
 */
import { Component, ElementRef, afterRenderEffect, computed, inject, input, output, signal } from '@angular/core';
import { addIcons } from 'ionicons';
import { chevronDown, locationOutline } from 'ionicons/icons';
import { positionOfAddress, type PlaceEntry } from '../../../platform/place-search.ts';
import type { PlaceFinder } from '../../../services/place/place-finder.ts';
import { isRefusal } from '../../../utility/asking/failures.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { Dialogs } from '../../../utility/messages/dialogs.ts';
import { inFront } from '../../../utility/pages/in-front.ts';
import { loadNow } from '../../../utility/pages/load-code.ts';
import { IONIC } from '../../kit.ts';
import { SHARED } from '../../shared.ts';
import { PlaceResultsComponent } from '../../widgets/place-results/place-results.component.ts';
import { addressFields, type PickListField, type TextField } from './address-fields.ts';
import { AddressForm } from './address-form.ts';
import type { AddressError, PickEntry } from './address-rules.ts';

addIcons({ chevronDown, locationOutline });

const tags = ['Home', 'Work'];

@Component({
  selector: 'app-address-form',
  templateUrl: './address-form.component.html',
  styleUrl: './address-form.component.css',
  imports: [IONIC, PlaceResultsComponent, SHARED],
})
export class AddressFormComponent {
  readonly finder = input.required<PlaceFinder>();
  readonly changeAddress = output();

  private readonly common = inject(CommonUtility);
  private readonly dialogs = inject(Dialogs);
  private readonly isInFront = inFront();
  /**
   * Neither this component nor the root injector provides `AddressForm`, so a parent must. Whoever
   * shares that instance sees the same address and errors.
   */
  protected readonly form = inject(AddressForm);

  /**
   * Needed while the customer types a tag of their own: without it, typing "Home" would switch the
   * selection from "Other" to "Home" in the middle of the input.
   */
  private readonly isOtherTagChosen = signal(false);
  protected readonly TagValue = computed(() => {
    const { Tag } = this.form.customerAddress() ?? {};
    // A saved "Home" selects "Home". "Office", an empty tag or an address that hasn't loaded yet
    // selects "Other".
    return !this.isOtherTagChosen() && tags.includes(Tag ?? '') ? Tag : 'Other';
  });

  protected readonly fields = computed(() => {
    const address = this.form.customerAddress();
    return address ? addressFields.filter((field) => field.isShown(address)) : [];
  });

  constructor() {
    const form = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    // Runs after rendering, when the error messages of the attempt are in the page. The effect
    // depends on the counter alone: a second attempt with the same errors moves the focus again,
    // but typing doesn't.
    afterRenderEffect(() => {
      const error = this.form.saveAttempts() && form.querySelector('.error');
      if (!error) return;
      error.parentElement!.querySelector<HTMLElement>('.wrong, button')?.focus();
      error.scrollIntoView({ block: 'center' });
    });
  }

  /**
   * "Other" empties the tag, so if a tag is required, saving fails with `tagName` until the
   * customer types one.
   */
  protected segmentChanged(tag: string): void {
    this.isOtherTagChosen.set(tag === 'Other');
    this.form.change({ Tag: tag === 'Other' ? '' : tag });
  }

  protected changeText(fieldName: TextField['fieldName'] | 'Tag', event: Event): void {
    this.form.change({ [fieldName]: (event.target as HTMLInputElement).value });
  }

  /**
   * Opens the popup only once the entries are there, and not at all if the page is no longer in
   * front by then. Closing the popup without an answer leaves the address as it is.
   */
  protected async pick({ list, title }: PickListField): Promise<void> {
    const { form } = this;
    if (list === 'Country' && form.customerAddress()?.CountryId) return; // a chosen country can't be changed
    try {
      const entries = await form.loadEntries(list);
      if (!this.isInFront()) return;
      const component = loadNow(
        async () => (await import('../search-select/search-select.component.ts')).SearchSelectComponent,
      );
      const answer = await this.dialogs.open<{ item: PickEntry }>(component, {
        list: entries,
        title: this.common.getLanguageResoureString(title),
      });
      if (answer) form.pick(list, answer.item);
    } catch (failure) {
      // The server can only refuse cities and postal codes. `AddressForm` has then shown the reason.
      if (!isRefusal(failure)) this.common.showFailure(failure);
    }
  }

  /** Returns the key of the message for the first of these errors that the address has. */
  protected findErrorKey(errors: Partial<Record<AddressError, string>>): string | undefined {
    // Empty before the first attempt to save, so no message is found then. Afterwards the order of
    // `errors` decides, not the order of this list.
    const currentErrors = this.form.addressInfoErrorField();
    return Object.entries(errors).find(([error]) => currentErrors.includes(error as AddressError))?.[1];
  }

  protected async selectAddressFromAutoComplete(place: PlaceEntry): Promise<void> {
    const { description: Address2, Latitude, Longitude, place_id } = place;
    this.finder().clear();
    // Entries without a `place_id` bring their own coordinates. For others the position is looked
    // up by the text, and if none is found, the address stays unchanged. Both calls leave out
    // `isGuess`, so the place counts as the customer's own choice.
    if (!place_id) return this.form.locate({ Address2, Latitude: Latitude!, Longitude: Longitude! });
    const position = await positionOfAddress(Address2);
    if (position) this.form.locate({ Address2, Latitude: position.latitude, Longitude: position.longitude });
  }
}
