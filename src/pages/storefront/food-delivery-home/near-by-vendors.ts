import { Injectable, computed, effect, inject, signal, untracked } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { tap } from 'rxjs';
import type { DeliveryMethod } from '../../../common/enums.ts';
import type { NearByVendorSetting, Partner } from '../../../records/storefront.ts';
import { EventsService } from '../../../services/events.service.ts';
import { VendorSearchApi } from '../../../services/server/vendor-search-api.ts';
import { AppVariables, type FilterChip } from '../../../utility/app-variables.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { Dialogs } from '../../../utility/messages/dialogs.ts';
import { loadNow } from '../../../utility/pages/load-code.ts';
import { makeReactive } from '../../../utility/reactive-record.ts';
import { vendorList } from '../vendor-list.ts';
import { vendorSearchCreator } from '../vendor-search.ts';
import { StorefrontPages } from '../storefront-pages.ts';
import { Chip, adjustChips, isFiltering, withChip } from './filter-chips.ts';
import { HomePageCache, visibleAtStart } from './home-page-cache.ts';
import { sortVendors } from './vendor-order.ts';

/** Returns a function that requests the vendors near by, with the customer's filters. */
export function nearByVendorRequester() {
  const api = inject(VendorSearchApi);
  const createSearch = vendorSearchCreator();
  const values = inject(AppVariables);
  return (startIndex: number, DeliveryMethodId: DeliveryMethod | 0 = 0) => {
    const { IsFavroites: IsFavourite, IsPreviousOrder, IsPureVeg, IsRating } = values.filterModel;
    const filters = { DeliveryMethodId, IsFavourite, IsPreviousOrder, IsPureVeg, IsRating };
    return api.getFoodDeliveryNearByVendor(createSearch(startIndex, filters));
  };
}

type CachedVendors = NearByVendorSetting & { isShown: boolean };

/** The id of the sort dialog's option that puts the nearest vendor first. */
const nearestFirstOptionId = 1;

/** Loads, filters and sorts the vendors near the delivery place. */
@Injectable()
export class NearByVendors {
  private readonly common = inject(CommonUtility);
  private readonly dialogs = inject(Dialogs);
  private readonly events = inject(EventsService);
  private readonly cache = inject(HomePageCache).section<CachedVendors>('vendors');
  private readonly requestVendors = nearByVendorRequester();
  private readonly values = inject(AppVariables);
  private readonly pages = inject(StorefrontPages);

  readonly nearByVendorList = vendorList((startIndex) => this.search(startIndex), {
    onPage: (page) => this.readSettings(page),
    // If only favourites are shown and the customer removes one of them, it stays visible here, but the server's list
    // no longer contains it.
    isListed: ({ IsFavourite }) => !this.values.filterModel.IsFavroites || IsFavourite,
    itemsUntilLoaded: () => (this.isUnfiltered() && this.cache.restore((page) => this.restoreVendors(page))) || [],
  });
  readonly nearByVendorSetting = signal<NearByVendorSetting | undefined>(undefined);
  /** Whether the operator shows vendors on the home page of this shop type. */
  readonly showNearbyVendorsOnHomepage = signal(false);
  readonly selectSegment = signal<DeliveryMethod | undefined>(undefined);
  readonly showSegment = signal(false);
  private readonly selectedOption = signal<number | undefined>(undefined);

  readonly hasFilterBar = computed(
    () =>
      isFiltering(this.values.filterModel) ||
      this.nearByVendorList.items().length > 0 ||
      this.values.isNearByVendorAvailable,
  );
  readonly noRestaurantsDeliveryAvailable = computed(() => {
    const { filterModel, shopType } = this.values;
    const key = filterModel.IsPreviousOrder ? 'no.previous.orders.delivered' : 'no.restaurants.delivery.available';
    return this.common.getLanguageResoureString(key).replace('{0}', () => shopType.Name ?? '');
  });
  /** The delivery method to request. If it is 0, the server chooses the method. */
  private deliveryMethodId: DeliveryMethod | 0 = 0;

  constructor() {
    const { events, nearByVendorList } = this;
    effect(() => this.saveToCache());
    events
      .getnearByVendorObservable()
      .pipe(takeUntilDestroyed())
      .subscribe(({ DeliveryMethodId }) => {
        this.deliveryMethodId = DeliveryMethodId as DeliveryMethod;
        void this.getNearByVendor();
      });
    events
      .removerFromfavouriteObservable()
      .pipe(takeUntilDestroyed())
      .subscribe((request) => {
        if (!('VendorId' in request)) return;
        const vendor = nearByVendorList.items().find(({ Id }) => Id === request.VendorId);
        if (vendor) vendor.IsFavourite = false;
      });
  }

  /** Clears the list and loads it again, in the server's order. */
  getNearByVendor(): Promise<void> {
    this.selectedOption.set(undefined);
    for (const id of [Chip.Sort, Chip.Nearest]) this.selectChip(id, false);
    return this.nearByVendorList.restart({ clear: true });
  }

  /** Loads the vendors again, and sorts them as the customer has chosen. */
  async refresh(): Promise<void> {
    await this.nearByVendorList.refresh();
    this.nearByVendorList.update((vendors) => sortVendors(vendors, this.selectedOption()));
  }

  private search(startIndex: number) {
    return this.requestVendors(startIndex, this.deliveryMethodId).pipe(
      tap(({ b }) => this.showNearbyVendorsOnHomepage.update((isShown) => b ?? isShown)),
    );
  }

  private isUnfiltered(): boolean {
    return !this.deliveryMethodId && !isFiltering(this.values.filterModel);
  }

  /** Stores the first vendors for the next visit, and again when `IsFavourite` of one of them changes. */
  private saveToCache(): void {
    const page = this.nearByVendorSetting();
    const isSorted = this.selectedOption() !== undefined;
    if (!page || isSorted || this.nearByVendorList.isLoading() || !this.isUnfiltered()) return;
    const firstVendors = this.nearByVendorList.items().slice(0, visibleAtStart.vendors);
    const Partners = firstVendors.map((vendor) => ({ ...makeReactive(vendor, 'IsFavourite') }));
    const isShown = this.showNearbyVendorsOnHomepage();
    untracked(() => this.cache.save({ ...page, Partners, isShown }));
  }

  private restoreVendors(page: CachedVendors): Partner[] {
    this.showNearbyVendorsOnHomepage.set(page.isShown);
    this.readSettings(page);
    return page.Partners;
  }

  private readSettings(page: NearByVendorSetting): void {
    this.nearByVendorSetting.set(page);
    this.selectSegment.set(page.DeliveryMethodId);
    if (page.HomeDeliveryEnabled && page.PickupInStoreEnabled) this.showSegment.set(true);
    if (page.Partners.length) this.values.isNearByVendorAvailable = true;
  }

  // ---- filter buttons

  /**
   * Updates the filter buttons for this customer and shop type. Returns true if a filter was switched off because its
   * button is now hidden.
   */
  setFilterItems(): boolean {
    const { values } = this;
    const customer = { isLoggedIn: values.isLoggedIn, shopTypeId: values.shopType.Id };
    const { chips, filter, hasRemovedFilter } = adjustChips(values.sortTypeList, values.filterModel, customer);
    values.sortTypeList = chips;
    values.filterModel = filter;
    return hasRemovedFilter;
  }

  filterMenu(chip: FilterChip): void {
    const { nearByVendorList, values } = this;
    if (chip.id === Chip.Sort) return void this.sort(chip);
    const changedChip = this.selectChip(chip.id, !chip.isSelect);
    if (chip.id === Chip.Nearest) {
      this.selectedOption.set(nearestFirstOptionId);
      return nearByVendorList.update((vendors) => sortVendors(vendors, nearestFirstOptionId));
    }
    values.filterModel = withChip(values.filterModel, changedChip);
    this.events.setnearByVendorEvent(values.filterModel);
  }

  private selectChip(id: number, isSelect: boolean): FilterChip {
    const { values } = this;
    values.sortTypeList = values.sortTypeList.map((chip) => (chip.id === id ? { ...chip, isSelect } : chip));
    return values.sortTypeList.find((chip) => chip.id === id)!;
  }

  private async sort(chip: FilterChip): Promise<void> {
    const sortSheet = loadNow(async () => (await import('./sort-sheet.component.ts')).SortSheetComponent);
    const sheetInputs = { chip, initialOption: this.selectedOption() };
    const answer = await this.dialogs.open<number | 'clear'>(sortSheet, sheetInputs, {
      cssClass: 'fit',
      breakpoints: [0, 1],
      initialBreakpoint: 1,
    });
    if (answer === undefined) return;
    if (answer === 'clear') return void this.getNearByVendor();
    this.selectedOption.set(answer);
    this.selectChip(Chip.Sort, true);
    this.nearByVendorList.update((vendors) => sortVendors(vendors, answer));
  }

  segmentClick(method: DeliveryMethod): void {
    const { values } = this;
    this.selectSegment.set(method);
    values.filterModel = { ...values.filterModel, DeliveryMethodId: method };
    this.events.setnearByVendorEvent(values.filterModel);
  }

  // ---- opening other pages

  getVendorDetails({ Id, VendorClosedMessage }: Partner): void {
    if (!VendorClosedMessage) this.pages.openVendor(Id);
  }

  VendorList(): void {
    this.pages.open('food-delivery-near-by-vendor', { showBack: true, searchFrom: 'home', fromAllList: true });
  }
}
