import { Component, computed, inject, signal, viewChild } from '@angular/core';
import { form, type FieldTree } from '@angular/forms/signals';
import { addIcons } from 'ionicons';
import { arrowBack, chevronDown, lockClosedOutline } from 'ionicons/icons';
import { FormDirective } from '../../../components/form/form.directive.ts';
import { fillUnchangedFields } from '../../../components/form/fill-unchanged-fields.ts';
import { IONIC } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import type { CustomerInfo } from '../../../records/account.ts';
import type { UserLocation } from '../../../records/location.ts';
import { AccountApi } from '../../../services/server/account-api.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { Loading } from '../../../utility/lists/loading.ts';
import { LatestRequest } from '../../../utility/lists/latest-request.ts';
import { pageCloser } from '../../../utility/pages/page-closer.ts';
import { redirectIfMissing } from '../../../utility/pages/redirect-if-missing.ts';
import { Today } from '../../../utility/texts/today.ts';
import { earliestBirthday, latestBirthday } from '../birthday.ts';
import { genders } from '../genders.ts';
import { PlaceFieldComponent } from './place-field.component.ts';
import { hasAddressFields, profileRules, readProfile, writeProfile } from './profile-form.ts';
import { profileLists } from './profile-lists.ts';
import { ProfilePictureComponent } from './profile-picture.component.ts';

addIcons({ arrowBack, chevronDown, lockClosedOutline });

@Component({
  selector: 'app-edit-profile',
  templateUrl: './edit-profile.page.html',
  imports: [IONIC, PlaceFieldComponent, ProfilePictureComponent, SHARED],
})
export class EditProfilePage {
  private readonly accountApi = inject(AccountApi);
  private readonly common = inject(CommonUtility);
  protected readonly goBack = pageCloser();
  private readonly values = inject(AppVariables);

  /** The customer's record from the server. Saving sends all its fields back, also those that the page doesn't show. */
  protected readonly profileData = signal<CustomerInfo | undefined>(undefined);
  protected readonly loading = new Loading();
  private readonly latestRequest = new LatestRequest();
  private position?: Pick<CustomerInfo, 'Latitude' | 'Longitude'>;
  protected readonly hasAddressFields = computed(() => hasAddressFields(this.profileData() ?? {}));

  protected readonly earliestBirthday = earliestBirthday;
  private readonly today = inject(Today).day;
  protected readonly maxDOB = computed(() => latestBirthday(this.values.MinimumYearsForDOB, this.today()));
  protected readonly genders = genders((key) => this.common.getLanguageResoureString(key));

  protected readonly formDirective = viewChild(FormDirective);
  private readonly profile = signal(readProfile({}));
  protected readonly lists = profileLists(this.profileData, this.profile);
  protected readonly form = form(
    this.profile,
    (path) =>
      profileRules(
        path,
        () => this.profileData() ?? {},
        (key) => this.common.getLanguageResoureString(key),
      ),
    { submission: { action: () => this.postProfileData() } },
  );

  constructor() {
    redirectIfMissing(() => this.values.isLoggedIn, '/sign-in');
  }

  ionViewWillEnter(): void {
    this.common.getDirectionToChangeClass();
    if (this.values.isLoggedIn && !this.profileData()) void this.getMyProfile();
  }

  protected getMyProfile(): Promise<void> {
    const { customerId: Id, RoleId: CustomerRoleId } = this.values;
    return this.loading.run(async () => {
      const request = this.common.require(this.accountApi.getMyProfile({ Id, CustomerRoleId }), 'r');
      const record = await this.latestRequest.ask(request);
      this.profileData.set(record);
      fillUnchangedFields(this.form, readProfile(record));
    });
  }

  private async postProfileData(): Promise<void> {
    const { common, values } = this;
    const { customerId: Id, RoleId: CustomerRoleId } = values;
    const { cities, postalCodes, states } = this.lists;
    const updatedRecord = writeProfile(this.profileData()!, this.profile(), {
      states: states.entries() ?? [],
      cities: cities.entries() ?? [],
      postalCodes: postalCodes.entries() ?? [],
    });
    const record = { ...updatedRecord, ...this.position, Id, CustomerRoleId };
    try {
      await common.ask(this.accountApi.postUpdateProfile(record));
    } catch (failure) {
      return common.showFailure(failure, { firstListNames: ['', 'txtPassword'] });
    }
    common.showSuccessToast(common.getLanguageResoureString('account.fields.profile.update.message'));
    values.fullName = [record.FirstName, record.LastName].filter(Boolean).join(' ');
    common.keep('memFullName', values.fullName);
    void this.getMyProfile(); // not awaited, so that the form can be used again at once
  }

  // ---- a new country, state or city empties the fields that depend on it

  protected countryOptionSelectChange(): void {
    this.clear(this.form.StateProvinceId);
    this.stateOptionSelectChange();
  }

  protected stateOptionSelectChange(): void {
    this.clear(this.form.CityId);
    this.cityOptionSelectChange();
  }

  protected cityOptionSelectChange(): void {
    this.clear(this.form.City, this.form.ZipPostalCodeId, this.form.ZipPostalCode);
  }

  /**
   * Empties fields, and marks them as changed by the customer, so that reloading the record doesn't fill them again.
   */
  private clear(...fields: FieldTree<string>[]): void {
    for (const field of fields) {
      field().value.set('');
      field().markAsDirty();
    }
  }

  protected locatePlace({ Latitude, Longitude }: UserLocation): void {
    this.position = { Latitude, Longitude };
  }
}
