/*
 * Takes a keyword from the search bar or the recent ones, remembers it and opens the results. Both
 * ways go through the same method, which checks the length first. The store keeps the keywords
 * oldest first, and the page reverses them each time it opens, so a new keyword appears in the
 * list on the next visit.
 */
import { Component, inject, signal } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { addIcons } from 'ionicons';
import { search, timeOutline } from 'ionicons/icons';
import { IONIC } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { withKeyword } from './recent-keywords.ts';

addIcons({ search, timeOutline });

/**
 * The shortest length that is searched: "tea" is refused, "yoga" is accepted. Spaces count too,
 * because the text is not trimmed.
 */
const minKeywordLetters = 4;

@Component({
  selector: 'app-service-booking-search',
  templateUrl: './service-booking-search.page.html',
  imports: [IONIC, SHARED],
})
export class ServiceBookingSearchPage {
  private readonly common = inject(CommonUtility);
  private readonly navigation = inject(NavController);
  private readonly values = inject(AppVariables);

  protected readonly keyword = signal('');
  protected readonly isKeywordTooShort = signal(false);
  /** The stored keywords, newest first. */
  protected readonly recentKeywords = signal<readonly string[]>([]);

  ionViewWillEnter(): void {
    // toReversed returns a new array, so the stored order, on which dropping the oldest keyword
    // depends, is not touched.
    this.recentKeywords.set(this.storedKeywords().toReversed());
  }

  /** When the customer comes back from the results, the search bar is empty. */
  ionViewDidLeave(): void {
    this.keyword.set('');
  }

  private storedKeywords(): readonly string[] {
    return this.common.stored('recentSearch') ?? [];
  }

  /** Reads the text from the input itself: the search bar reports the last letters a little later. */
  protected onEnter({ target }: Event): void {
    this.searchServiceAndServiceProvider((target as HTMLInputElement).value);
  }

  protected searchServiceAndServiceProvider(keyword: string): void {
    this.keyword.set(keyword);
    this.isKeywordTooShort.set(keyword.length < minKeywordLetters);
    // A short keyword stays in the search bar but is neither stored nor searched.
    if (this.isKeywordTooShort()) return;
    // Starts from the stored list, not from the signal, whose order is reversed. The stored word
    // is in small letters, while the search below gets the text as it was typed.
    this.common.keep('recentSearch', [...withKeyword(this.storedKeywords(), keyword)]);
    const state = { data: { fetchPartnerOptions: this.createPartnerSearch(keyword) } };
    void this.navigation.navigateForward('search-results', { animated: false, state });
  }

  /**
   * Builds the first request for the results page. Without a known location, the city and the
   * coordinates are undefined, and the search still opens.
   */
  private createPartnerSearch(SearchKeyword: string) {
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
