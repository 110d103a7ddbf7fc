import { Component, inject, signal } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { addIcons } from 'ionicons';
import { search, timeOutline } from 'ionicons/icons';
import { KIT } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { withKeyword } from './recent-keywords.ts';

addIcons({ search, timeOutline });

const minKeywordLetters = 4;

@Component({
  selector: 'app-service-booking-search',
  templateUrl: './service-booking-search.page.html',
  imports: [KIT, SHARED],
})
export class ServiceBookingSearchPage {
  private readonly common = inject(CommonUtility);
  private readonly navigation = inject(NavController);
  private readonly values = inject(AppVariables);

  protected readonly keyword = signal('');
  protected readonly isTooShort = signal(false);
  /** The stored keywords, newest first. */
  protected readonly recentSearches = signal<readonly string[]>([]);

  ionViewWillEnter(): void {
    this.keyword.set('');
    this.recentSearches.set(this.storedSearches().toReversed());
  }

  private storedSearches(): readonly string[] {
    return this.common.stored('recentSearch') ?? [];
  }

  /** Reads the text from the input itself: the search bar reports the last letters a little later. */
  protected onEnter({ target }: Event): void {
    this.searchServiceAndServiceProvider((target as HTMLInputElement).value);
  }

  protected searchServiceAndServiceProvider(keyword: string): void {
    this.keyword.set(keyword);
    this.isTooShort.set(keyword.length < minKeywordLetters);
    if (this.isTooShort()) return;
    this.common.keep('recentSearch', [...withKeyword(this.storedSearches(), keyword)]);
    const state = { data: { fetchPartnerOptions: this.partnerSearch(keyword) } };
    void this.navigation.navigateForward('search-results', { animated: false, state });
  }

  private partnerSearch(SearchKeyword: string) {
    const { recordPerPageCount: RecordCount, userLocation } = this.values;
    return {
      IsPopular: true,
      IsNearBy: false,
      CityName: userLocation?.City,
      Latitude: userLocation?.Latitude,
      Longitude: userLocation?.Longitude,
      SearchKeyword,
      ServiceIds: [],
      SortingOptions: 3,
      Filter: { Gender: 0, ServiceType: 0, ServiceIds: [], CustomerRatings: [] },
      RecordCount,
      PageNo: 0,
      IsServiceProvider: true,
    };
  }
}
