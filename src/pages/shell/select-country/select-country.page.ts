/*
 * Takes the countries from the navigation state, preselects the default one and reports each
 * choice to StartUp. The constructor and countryChanged both go through choose, so the signal and
 * StartUp learn of a country together. Continuing loads the texts for the chosen country and tells
 * the server the language.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { MenuController } from '@ionic/angular/menu-controller';
import { IONIC } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import type { CountryConfig } from '../../../records/shell.ts';
import { AppApiService } from '../../../services/server/app-api.service.ts';
import { StartUp } from '../../../services/start/start-up.service.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { Busy } from '../../../utility/busy.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { navigationState } from '../../../utility/pages/navigation-state.ts';

/** Lets the customer choose a country at the first start. The texts are English, as no labels have loaded yet. */
@Component({
  selector: 'app-select-country',
  templateUrl: './select-country.page.html',
  styleUrl: './select-country.page.css',
  imports: [IONIC, SHARED],
})
export class SelectCountryPage {
  private readonly appApiService = inject(AppApiService);
  private readonly common = inject(CommonUtility);
  private readonly startUp = inject(StartUp);
  private readonly values = inject(AppVariables);

  /**
   * Read once while the page is created. Without a navigation state the list is empty, and nothing
   * can be selected.
   */
  protected readonly countries = navigationState<{ CountryList: CountryConfig[] }>()()?.CountryList ?? [];
  protected readonly selectedCountryId = signal<number | undefined>(undefined);
  /**
   * Undefined while no id is selected or no country has that id.
   */
  protected readonly selectedCountryObject = computed(() =>
    this.countries.find(({ Id }) => Id === this.selectedCountryId()),
  );
  protected readonly continuing = new Busy();

  constructor() {
    void inject(MenuController).enable(false);
    this.values.availableCountries = this.countries;
    // If several countries are marked as default, the last one wins: with marks on the second and
    // fourth, the fourth is chosen.
    const defaultCountry = this.countries.findLast(({ IsDefault }) => IsDefault);
    if (defaultCountry) this.choose(defaultCountry);
    this.common.keep('CountryCode', defaultCountry);
  }

  protected countryChanged(event: CustomEvent<{ value?: number }>): void {
    const country = this.countries.find(({ Id }) => Id === event.detail.value);
    // A value that matches no country clears the selection, so continue shows its message instead
    // of going on.
    if (!country) return this.selectedCountryId.set(undefined);
    this.common.keep('selectedCountryId', country.Id);
    this.choose(country);
  }

  private choose(country: CountryConfig): void {
    this.selectedCountryId.set(country.Id);
    this.startUp.chooseCountry(country);
  }

  protected continue(): Promise<void> {
    return this.continuing.run(async () => {
      const country = this.selectedCountryObject();
      if (!country) return this.common.showErrorToast('Please select country');
      // Kept here as well, because a preselected default country never passes through
      // countryChanged.
      this.common.keep('selectedCountryId', country.Id);
      // Started but not awaited yet, so the request for the language below doesn't have to wait
      // for the texts.
      const loadingResources = this.startUp.fetchAllLanguageResources();
      // The empty error handler keeps a failure here from surfacing as an unhandled error. Only
      // the texts decide when continuing ends.
      this.appApiService.setLanguage(this.values.selectedLanguageId).subscribe({ error: () => undefined });
      await loadingResources;
    });
  }
}
