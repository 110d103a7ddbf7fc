import { Injectable, computed, effect, inject, signal, untracked } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { tap } from 'rxjs';
import type { DeliveryMethod } from '../../../common/enums.ts';
import type { NearByVendorSetting, Partner } from '../../../records/storefront.ts';
import { EventsService } from '../../../services/events.service.ts';
import { VendorSearchApi } from '../../../services/server/vendor-search-api.ts';
import { AppVariables, type SortType } from '../../../utility/app-variables.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { Dialogs } from '../../../utility/messages/dialogs.ts';
import { loadNow } from '../../../utility/pages/load-code.ts';
import { makeReactive } from '../../../utility/reactive-record.ts';
import { vendorList } from '../vendor-list.ts';
import { searchHere } from '../vendor-search.ts';
import { Ways } from '../ways.ts';
import { Chip, chipsFor, isFiltering, withChip } from './filter-chips.ts';
import { LastVisit, atFirstSight } from './last-visit.ts';
import { inOrder } from './vendor-order.ts';

/** Asks for the vendors near by that the customer wants to see. */
export function vendorsNearBy() {
  const api = inject(VendorSearchApi);
  const search = searchHere();
  const values = inject(AppVariables);
  return (startIndex: number, DeliveryMethodId: DeliveryMethod | 0 = 0) => {
    const { IsFavroites: IsFavourite, IsPreviousOrder, IsPureVeg, IsRating } = values.filterModel;
    const wishes = { DeliveryMethodId, IsFavourite, IsPreviousOrder, IsPureVeg, IsRating };
    return api.getFoodDeliveryNearByVendor(search(startIndex, wishes));
  };
}

type LastPage = NearByVendorSetting & { isShown: boolean };

/** The vendors near the delivery place, with what the customer has chosen to see of them. One for each home page. */
@Injectable()
export class NearByVendors {
  private readonly common = inject(CommonUtility);
  private readonly dialogs = inject(Dialogs);
  private readonly events = inject(EventsService);
  private readonly last = inject(LastVisit).part<LastPage>('vendors');
  private readonly vendorsNearBy = vendorsNearBy();
  private readonly values = inject(AppVariables);
  private readonly ways = inject(Ways);

  readonly nearByVendorList = vendorList((startIndex) => this.search(startIndex), {
    found: (page) => this.readSettings(page),
    // A vendor that has lost its mark since is still shown, but the server's list of favourites goes on without it.
    isListed: ({ IsFavourite }) => !this.values.filterModel.IsFavroites || IsFavourite,
    itemsUntilLoaded: () => (this.wantsAll() && this.last.recall((page) => this.recall(page))) || [],
  });
  readonly nearByVendorSetting = signal<NearByVendorSetting | undefined>(undefined);
  /** Whether the operator wants vendors on this shop type's home page. */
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
  /** None until the customer has chosen one, or set a filter: the server then proposes one. */
  private deliveryMethodId: DeliveryMethod | 0 = 0;

  constructor() {
    const { events, nearByVendorList } = this;
    effect(() => this.keepForNextTime());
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

  /** Looks anew, and in the server's order. What was found for another place or other wishes goes at once. */
  getNearByVendor(): Promise<void> {
    this.selectedOption.set(undefined);
    for (const id of [Chip.Sort, Chip.Nearest]) this.mark(id, false);
    return this.nearByVendorList.restart({ clear: true });
  }

  /** The same vendors as they are now, in the order that the customer has chosen. */
  async refresh(): Promise<void> {
    await this.nearByVendorList.refresh();
    this.nearByVendorList.update((vendors) => inOrder(vendors, this.selectedOption()));
  }

  private search(startIndex: number) {
    return this.vendorsNearBy(startIndex, this.deliveryMethodId).pipe(
      tap(({ b }) => this.showNearbyVendorsOnHomepage.update((isShown) => b ?? isShown)),
    );
  }

  private wantsAll(): boolean {
    return !this.deliveryMethodId && !isFiltering(this.values.filterModel);
  }

  /** The first vendors as they are shown, with the marks that the customer sets. */
  private keepForNextTime(): void {
    const page = this.nearByVendorSetting();
    const isSorted = this.selectedOption() !== undefined;
    if (!page || isSorted || this.nearByVendorList.isLoading() || !this.wantsAll()) return;
    const first = this.nearByVendorList.items().slice(0, atFirstSight.vendors);
    const Partners = first.map((vendor) => ({ ...makeReactive(vendor, 'IsFavourite') }));
    const isShown = this.showNearbyVendorsOnHomepage();
    untracked(() => this.last.keep({ ...page, Partners, isShown }));
  }

  private recall(page: LastPage): Partner[] {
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

  // ---- chips

  /** Shows the chips for this customer and shop type. True when that has lifted a filter. */
  setFilterItems(): boolean {
    const { values } = this;
    const facts = { isLoggedIn: values.isLoggedIn, shopTypeId: values.shopType.Id };
    const { chips, filter, isChanged } = chipsFor(values.sortTypeList, values.filterModel, facts);
    values.sortTypeList = chips;
    values.filterModel = filter;
    return isChanged;
  }

  filterMenu(chip: SortType): void {
    const { nearByVendorList, values } = this;
    if (chip.id === Chip.Sort) return void this.sort(chip);
    const tapped = this.mark(chip.id, !chip.isSelect);
    if (chip.id === Chip.Nearest) return nearByVendorList.update((vendors) => inOrder(vendors, 1));
    values.filterModel = withChip(values.filterModel, tapped);
    this.events.setnearByVendorEvent(values.filterModel);
  }

  private mark(id: number, isSelect: boolean): SortType {
    const { values } = this;
    values.sortTypeList = values.sortTypeList.map((chip) => (chip.id === id ? { ...chip, isSelect } : chip));
    return values.sortTypeList.find((chip) => chip.id === id)!;
  }

  private async sort(chip: SortType): Promise<void> {
    const part = loadNow(async () => (await import('./sort-sheet.component.ts')).SortSheetComponent);
    const given = { chip, chosen: this.selectedOption() };
    const answer = await this.dialogs.open<number | 'clear'>(part, given, {
      cssClass: 'fit',
      breakpoints: [0, 1],
      initialBreakpoint: 1,
    });
    if (answer === undefined) return;
    if (answer === 'clear') return void this.getNearByVendor();
    this.selectedOption.set(answer);
    this.mark(Chip.Sort, true);
    this.nearByVendorList.update((vendors) => inOrder(vendors, answer));
  }

  segmentClick(method: DeliveryMethod): void {
    const { values } = this;
    this.selectSegment.set(method);
    values.filterModel = { ...values.filterModel, DeliveryMethodId: method };
    this.events.setnearByVendorEvent(values.filterModel);
  }

  // ---- ways out

  getVendorDetails({ Id, VendorClosedMessage }: Partner): void {
    if (!VendorClosedMessage) this.ways.vendor(Id);
  }

  VendorList(): void {
    this.ways.open('food-delivery-near-by-vendor', { showBack: true, searchFrom: 'home', fromAllList: true });
  }
}
