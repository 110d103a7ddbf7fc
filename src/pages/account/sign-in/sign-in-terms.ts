/*
 * Loads the sign-in settings and the countries in one request and shares them as signals. The
 * customer's choice of country goes before the preset one, and the code is derived from the
 * result. Failures end inside getLogin, so a caller has to read hasSettings to learn whether there
 * is anything to work with.
 */
import { Injectable, computed, inject, signal } from '@angular/core';
import type { CustomerSettings, DiallingCountry } from '../../../records/account.ts';
import { SignInApi } from '../../../services/server/sign-in-api.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { diallingCode, presetCountry, withDiallingCode } from './sign-in-rules.ts';

/** How customers sign in here, as the server has it. */
@Injectable()
export class SignInTerms {
  private readonly api = inject(SignInApi);
  private readonly common = inject(CommonUtility);
  private readonly values = inject(AppVariables);

  /** Undefined until the server has said. */
  private readonly settings = signal<CustomerSettings | undefined>(undefined);
  readonly hasSettings = computed(() => !!this.settings());
  readonly customerSettings = computed<Partial<CustomerSettings>>(() => this.settings() ?? {});
  /** The server has answered, or nothing has come. */
  readonly isDataLoaded = signal(false);

  readonly registrationAvailableCountries = signal<DiallingCountry[]>([]);
  private readonly preset = signal<DiallingCountry | undefined>(undefined);
  private readonly chosen = signal<DiallingCountry | undefined>(undefined);
  readonly country = computed(() => this.chosen() ?? this.preset());
  readonly code = computed(() => diallingCode(this.country()));

  async getLogin(): Promise<void> {
    const { common, values } = this;
    try {
      const found = await common.require(this.api.getLoginData(), 'r');
      const storedId = common.stored('selectedCountryId');
      // A missing id is skipped, so values keeps the one it has.
      if (storedId) values.selectedCountryId = storedId;
      const countries = found.AvailableCountries.map(withDiallingCode);
      const last = common.stored('CountryCode');
      this.registrationAvailableCountries.set(countries);
      this.preset.set(presetCountry(countries, storedId, last && 'Value' in last ? last.Value : undefined));
      // Comes after the countries and the preset, so that both are ready when hasSettings turns
      // true.
      this.settings.set(found.customerSettings);
    } catch (failure) {
      // Settings from an earlier load stay in place, and hasSettings then remains true.
      common.showFailure(failure);
    } finally {
      this.isDataLoaded.set(true);
    }
  }

  choose(country: DiallingCountry): void {
    this.chosen.set(country);
  }
}
