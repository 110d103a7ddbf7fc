/*
 * Keeps the settings of the sign-in form and the countries in signals, which getLogin fills from
 * the server. The country is the customer's own choice or, until there is one, the preselected
 * country, and the code follows from it. getLogin can run again: if the request fails then, the
 * earlier settings stay, and a chosen country outlasts every reload.
 */
import { Injectable, computed, inject, signal } from '@angular/core';
import type { CustomerSettings, DiallingCountry } from '../../../records/account.ts';
import { SignInApi } from '../../../services/server/sign-in-api.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { diallingCode, findPreselectedCountry, withDiallingCode } from './sign-in-rules.ts';

@Injectable()
export class SignInOptions {
  private readonly api = inject(SignInApi);
  private readonly common = inject(CommonUtility);
  private readonly values = inject(AppVariables);

  private readonly settings = signal<CustomerSettings | undefined>(undefined);
  readonly hasSettings = computed(() => !!this.settings());
  readonly customerSettings = computed<Partial<CustomerSettings>>(() => this.settings() ?? {});
  /** True after the settings have loaded or failed to load. */
  readonly isDataLoaded = signal(false);

  readonly registrationAvailableCountries = signal<DiallingCountry[]>([]);
  private readonly preselectedCountry = signal<DiallingCountry | undefined>(undefined);
  private readonly chosenCountry = signal<DiallingCountry | undefined>(undefined);
  readonly country = computed(() => this.chosenCountry() ?? this.preselectedCountry());
  /**
   * A country with the code "+805" gives "805"; no country gives undefined.
   */
  readonly code = computed(() => diallingCode(this.country()));

  /**
   * Loads the settings of the sign-in form and the list of countries. Without a connection, the form says that itself; a
   * message appears only if the customer has tapped a button.
   */
  async getLogin(wasTapped = false): Promise<void> {
    const { common, values } = this;
    try {
      const signInSettings = await common.require(this.api.getLoginData(), 'r');
      const storedCountryId = common.stored('selectedCountryId');
      // Without a stored id, the id already held in values stays.
      if (storedCountryId) values.selectedCountryId = storedCountryId;
      const countries = signInSettings.AvailableCountries.map(withDiallingCode);
      const lastSignInCountry = common.stored('CountryCode');
      this.registrationAvailableCountries.set(countries);
      const lastSignInCountryId =
        lastSignInCountry && 'Value' in lastSignInCountry ? lastSignInCountry.Value : undefined;
      this.preselectedCountry.set(findPreselectedCountry(countries, storedCountryId, lastSignInCountryId));
      // Set after the countries, because hasSettings turns true here and whoever reacts to it may
      // need the list.
      this.settings.set(signInSettings.customerSettings);
    } catch (failure) {
      if (wasTapped) common.showFailure(failure);
      else common.showRefusal(failure);
    } finally {
      this.isDataLoaded.set(true);
    }
  }

  choose(country: DiallingCountry): void {
    this.chosenCountry.set(country);
  }
}
