import { Component, computed, inject, signal, viewChild } from '@angular/core';
import { form } from '@angular/forms/signals';
import { NavController } from '@ionic/angular/nav-controller';
import { addIcons } from 'ionicons';
import { arrowBack, chevronDown, lockClosedOutline } from 'ionicons/icons';
import { FormDirective } from '../../../components/form/form.directive.ts';
import { KIT } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import type { CustomerInfo } from '../../../records/account.ts';
import type { UserLocation } from '../../../records/location.ts';
import { AccountApi } from '../../../services/account-api.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { Loading } from '../../../utility/loading.ts';
import { Stack } from '../../../utility/stack.ts';
import { firstBirthday, latestBirthday } from '../birthday.ts';
import { genders } from '../genders.ts';
import { PlaceFieldComponent } from './place-field.component.ts';
import { hasAddress, profileRules, readProfile, writeProfile } from './profile-form.ts';
import { profileLists } from './profile-lists.ts';
import { ProfilePictureComponent } from './profile-picture.component.ts';

addIcons({ arrowBack, chevronDown, lockClosedOutline });

@Component({
  selector: 'app-edit-profile',
  templateUrl: './edit-profile.page.html',
  imports: [KIT, PlaceFieldComponent, ProfilePictureComponent, SHARED],
})
export class EditProfilePage {
  private readonly accountApi = inject(AccountApi);
  private readonly common = inject(CommonUtility);
  private readonly navigation = inject(NavController);
  private readonly stack = inject(Stack);
  private readonly values = inject(AppVariables);

  /** As the server sent it; it goes back whole. */
  protected readonly profileData = signal<CustomerInfo | undefined>(undefined);
  protected readonly loading = new Loading();
  protected readonly hasAddress = computed(() => hasAddress(this.profileData() ?? {}));

  protected readonly firstDay = firstBirthday;
  protected readonly maxDOB = latestBirthday(this.values.MinimumYearsForDOB);
  protected readonly genders = genders((key) => this.common.getLanguageResoureString(key));

  protected readonly sender = viewChild(FormDirective);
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

  ionViewWillEnter(): void {
    this.common.getDirectionToChangeClass();
    if (!this.values.isLoggedIn) void this.navigation.navigateRoot('/sign-in');
    else if (!this.profileData()) void this.getMyProfile();
  }

  protected getMyProfile(): Promise<void> {
    const { customerId: Id, RoleId: CustomerRoleId } = this.values;
    return this.loading.run(async () => {
      const record = await this.common.ask(this.accountApi.getMyProfile({ Id, CustomerRoleId }), 'r');
      this.profileData.set(record);
      this.form().value.set(readProfile(record));
    });
  }

  private async postProfileData(): Promise<void> {
    const { common, values } = this;
    const { customerId: Id, RoleId: CustomerRoleId } = values;
    const record = { ...writeProfile(this.profileData()!, this.profile(), this.lists()), Id, CustomerRoleId };
    try {
      await common.ask(this.accountApi.postUpdateProfile(record));
    } catch (failure) {
      return common.showFailure(failure, { first: ['', 'txtPassword'] });
    }
    common.showSuccessToast(common.getLanguageResoureString('account.fields.profile.update.message'));
    values.fullName = `${record.FirstName} ${record.LastName}`;
    common.keep('memFullName', values.fullName);
    await this.getMyProfile();
  }

  // ---- what belongs to another country, state or city goes with it

  protected countryOptionSelectChange(): void {
    this.form.StateProvinceId().value.set('');
    this.stateOptionSelectChange();
  }

  protected stateOptionSelectChange(): void {
    this.form.CityId().value.set('');
    this.cityOptionSelectChange();
  }

  protected cityOptionSelectChange(): void {
    for (const field of [this.form.City, this.form.ZipPostalCodeId, this.form.ZipPostalCode]) field().value.set('');
  }

  protected locatePlace({ Latitude, Longitude }: UserLocation): void {
    this.profileData.update((record) => record && { ...record, Latitude, Longitude });
  }

  protected goBack(): void {
    void this.stack.goBack();
  }
}
