/*
 * Turns typed, spoken or recent text into one search, and splits the reply into four result lists.
 * Typed and spoken texts pass through `getSearchResult`, which checks and remembers them; a recent
 * search goes straight to `showResults`. Both ways set `searchedText` before they restart
 * `results`, because the loader reads the text from that signal. An empty `searchedText` means
 * that there is no search, whatever the list still holds.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { addIcons } from 'ionicons';
import { search, timeOutline } from 'ionicons/icons';
import { ShopTypeEnum } from '../../../common/enums.ts';
import { IONIC } from '../../../components/kit.ts';
import { Popups } from '../../../components/popups/popups.ts';
import { SHARED } from '../../../components/shared.ts';
import { isOnDevice } from '../../../platform/device.ts';
import { canListen, isMicrophoneRefused, listen } from '../../../platform/speech.ts';
import type { ProductOverview } from '../../../records/storefront.ts';
import { DevicePermissions } from '../../../services/device-permissions.ts';
import { OrderService } from '../../../services/server/order.service.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { Busy } from '../../../utility/busy.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { PagedList } from '../../../utility/lists/paged-list.ts';
import { closeKeyboard } from '../../../utility/pages/close-keyboard.ts';
import { shopTypeNames } from '../../../utility/texts/shop-type-names.ts';
import { StorefrontPages } from '../storefront-pages.ts';
import { addRecentSearch } from './recent-searches.ts';

// Ionicons finds icons by name only after they are registered, so this runs when the module loads,
// before a template needs them.
addIcons({ search, timeOutline });

/**
 * Counted after trimming: " a " has one letter and is ignored, "ab" is searched.
 */
const minSearchLetters = 2;

/** Finds vendors, brands, categories and products of the chosen shop type near the delivery place. */
@Component({
  selector: 'app-food-delivery-search',
  templateUrl: './food-delivery-search.page.html',
  styleUrl: './food-delivery-search.page.css',
  imports: [IONIC, SHARED],
})
export class FoodDeliverySearchPage {
  private readonly common = inject(CommonUtility);
  private readonly orderService = inject(OrderService);
  private readonly permissions = inject(DevicePermissions);
  private readonly popups = inject(Popups);
  private readonly values = inject(AppVariables);
  protected readonly pages = inject(StorefrontPages);

  protected readonly isOnDevice = isOnDevice();
  protected readonly canListen = canListen();
  private readonly listening = new Busy();
  protected readonly searchInput = signal('');
  /**
   * The last text that `getSearchResult` accepted on this page. It starts empty, so the first
   * search is added to the recent ones even if the stored list already begins with the same text.
   */
  private previousSearch = '';
  protected readonly recentSearchNewData = signal<readonly string[]>([]);

  /** The text of the current search; empty if there is none. */
  private readonly searchedText = signal('');
  /**
   * The results: a list with one entry, which contains the vendors, brands, categories and products that were found. If
   * nothing was found, the list is empty, so that `<app-list-end>` says so.
   */
  protected readonly results = new PagedList(() => this.search(), {
    // Groups with lengths 0, 3, 0 and 1 become one entry that holds all four; if all lengths are
    // 0, there is no entry.
    read: (groups) => (groups.some(({ length }) => length) ? [groups] : []),
    onFailure: (failure) => this.common.showRefusal(failure),
  });
  /**
   * Four empty groups stand in while there is no entry. The signals below pick their group by
   * position, so the order has to match the keys in `search`.
   */
  private readonly resultGroups = computed(() => this.results.items()[0] ?? [[], [], [], []]);
  protected readonly vendorListSearch = computed(() => this.resultGroups()[0]);
  protected readonly BrandListSearch = computed(() => this.resultGroups()[1]);
  protected readonly categoryListSearch = computed(() => this.resultGroups()[2]);
  protected readonly productListSearch = computed(() => this.resultGroups()[3]);

  protected readonly isSearchProduct = signal(false);
  /**
   * Clearing the field also ends the progress display, even if a request is still running.
   */
  protected readonly isApiInProgress = computed(() => !!this.searchedText() && this.results.isLoading());
  /**
   * After a typed or spoken search this becomes true when the restart has finished. A recent
   * search makes it true at once, and `isApiInProgress` then tells whether the results are still
   * on their way.
   */
  protected readonly isDataLoaded = computed(() => !!this.searchedText() && !this.isSearchProduct());

  protected readonly shopTypeName = computed(() => shopTypeNames[this.values.shopType.Id ?? 0]);
  protected readonly productType = computed(() =>
    this.values.shopType.Id === ShopTypeEnum.Restaurant ? 'food.delivery.dish' : 'food.delivery.product',
  );

  ionViewWillEnter(): void {
    this.pages.redirectIfNoShopType();
  }

  protected getRecentData(): void {
    this.recentSearchNewData.set(this.storedSearches());
  }

  private storedSearches(): string[] {
    return this.common.stored('foodDeliveryRecentSearch') ?? [];
  }

  // ---- searching

  protected onEnter(event: Event): void {
    // Read from the input itself, because the search bar reports the last letters a little later.
    const field = event.target as HTMLInputElement;
    this.getSearchResult(field.value);
    closeKeyboard();
  }

  /** Stores the typed text. If it is empty, the recent searches replace the results. */
  protected changeText(text: string): void {
    this.searchInput.set(text);
    if (text) return;
    this.clearResults();
    this.getRecentData();
  }

  /**
   * Empty text ends the current search, but text that is too short leaves the present results as
   * they are. Accepted text is remembered untrimmed: " Pho " is stored with its spaces and
   * requested as " pho ".
   */
  protected getSearchResult(text: string): void {
    if (!text) return this.clearResults();
    if (text.trim().length < minSearchLetters) return;
    // This has to come before `previousSearch` is overwritten; otherwise the text would equal the
    // previous one and would not be added.
    this.common.keep('foodDeliveryRecentSearch', addRecentSearch(this.storedSearches(), text, this.previousSearch));
    this.recentSearchNewData.set([]); // hide the recent searches
    this.previousSearch = text;
    this.isSearchProduct.set(true);
    void this.showResults(text);
  }

  /**
   * The recent searches are filled in before listening starts. If no text is heard, they stay and
   * no search begins; otherwise the text takes the same way as a typed one.
   */
  protected voiceSearch(): Promise<void> {
    this.getRecentData();
    return this.listening.run(async () => {
      try {
        const text = await listen();
        if (!text) return;
        this.searchInput.set(text);
        this.getSearchResult(text);
      } catch (failure) {
        if (isMicrophoneRefused(failure)) void this.permissions.explainRefusal('microphone');
        else this.common.showErrorToast(this.common.getLanguageResoureString('speech.failed'));
      }
    });
  }

  /**
   * Skips `getSearchResult`, so repeating a recent search changes neither the stored order nor
   * `previousSearch`.
   */
  protected getSearchResultFromRecentSearch(text: string): void {
    this.searchInput.set(text);
    this.isSearchProduct.set(false);
    void this.showResults(text);
  }

  /**
   * Leaves the entries of `results` in place. The empty text alone makes `isApiInProgress` and
   * `isDataLoaded` false.
   */
  private clearResults(): void {
    this.searchedText.set('');
    this.isSearchProduct.set(false);
  }

  private async showResults(text: string): Promise<void> {
    this.searchedText.set(text);
    await this.results.restart();
    this.isSearchProduct.set(false);
  }

  private search() {
    // Only the request is in lower case; the search field and the recent searches keep the letters
    // as typed.
    const request = this.orderService.getCategoriesVendorSearchResult(this.searchedText().toLowerCase());
    return this.common.ask(request, 'h', 'r', 'g', 'l');
  }

  // ---- opening a result

  protected vendorDetails(Id: number): void {
    // The id travels as JSON text, so 12 becomes "12".
    this.pages.open('food-delivery-vendor-details', { searchFrom: 'vendor', vendorId: JSON.stringify(Id) });
  }

  protected productDetails(product: ProductOverview): void {
    void this.popups.showProduct(product, product.VendorClosedMessage);
  }
}
