/*
 * Keeps two vendor lists in step: the layout's own `nearByVendorList` and the home page's list in
 * `vendors`. The first page comes from the base class; later pages are loaded by the home page's
 * list, and the new vendors are copied from its end. `homePageVendors` remembers the array last
 * read there and is compared by identity, so code here that changes the home page's list must also
 * renew it. Sorting reorders both lists directly, while filters are sent out as an event.
 */
import { Component, inject, signal } from '@angular/core';
import { DeliveryMethod } from '../../../../common/enums.ts';
import { LabelnamePipe } from '../../../../components/pipes/labelname.pipe.ts';
import { IconComponent } from '../../../../components/widgets/icon/icon.component.ts';
import { ShelfHeadComponent } from '../../../../components/widgets/shelf-head/shelf-head.component.ts';
import type { Partner } from '../../../../records/storefront.ts';
import { EventsService } from '../../../../services/events.service.ts';
import type { FilterChip } from '../../../../utility/app-variables.ts';
import type { Position } from '../../../../utility/lists/paged-list.ts';
import { Dialogs } from '../../../../utility/messages/dialogs.ts';
import { Chip, withChip } from '../../food-delivery-home/filter-chips.ts';
import { SortSheetComponent } from '../../food-delivery-home/sort-sheet.component.ts';
import { sortVendors } from '../../food-delivery-home/vendor-order.ts';
import { VendorCardsComponent } from '../../vendor-cards.component.ts';
import { HomeLayoutWithCart } from '../cart-layout.ts';
import { provideHomeLayout } from '../home-layout.ts';
import { LAYOUT_PARTS } from '../parts/parts.ts';

/** The layout for browsers. The customer can sort and filter its vendors. */
@Component({
  selector: 'app-food-delivery-home-template-pwa',
  templateUrl: './template-pwa.component.html',
  styleUrls: [
    '../../food-delivery-home/food-delivery-home.page.css',
    '../../food-delivery-home/near-by-vendors.component.css',
  ],
  imports: [IconComponent, LabelnamePipe, LAYOUT_PARTS, ShelfHeadComponent, VendorCardsComponent],
  providers: [provideHomeLayout(() => TemplatePWAComponent)],
})
export class TemplatePWAComponent extends HomeLayoutWithCart {
  private readonly dialogs = inject(Dialogs);
  private readonly events = inject(EventsService);

  protected readonly Chip = Chip;
  protected readonly deliveryMethods = [
    { id: DeliveryMethod.HomeDelivery, name: 'admin.vendors.fields.homedelivery' },
    { id: DeliveryMethod.TakeAway, name: 'admin.vendors.fields.takeaway' },
  ];
  /**
   * Undefined until `ngOnInit` has read the delivery method from the vendor settings.
   */
  protected readonly selectSegment = signal<DeliveryMethod | undefined>(undefined);
  protected showSegment = false;
  private selectedOption?: number;
  /**
   * The home page's vendors when this layout last read them. If the home page has other vendors now, it has started a
   * new search.
   */
  private homePageVendors: readonly Partner[] = [];

  /**
   * Marks the chip that `filterMenu` stored last; `selectChip` itself starts no search. The
   * vendors read here are the starting point for the identity checks in `doInfinite` and `sort`.
   */
  override ngOnInit(): void {
    const lastChip = this.common.stored('isFilterSelected');
    if (lastChip) this.selectChip(lastChip.id, lastChip.isSelect);
    super.ngOnInit();
    const { nearByVendorList, nearByVendorSetting: setting } = this.initialData;
    this.homePageVendors = nearByVendorList;
    this.selectSegment.set(setting?.DeliveryMethodId);
    // The choice of delivery method is offered only if both home delivery and pickup are enabled.
    // Without settings it stays hidden.
    this.showSegment = !!setting?.HomeDeliveryEnabled && setting.PickupInStoreEnabled;
  }

  // ---- loading more vendors

  protected override async loadVendors(position: Position): Promise<readonly Partner[]> {
    // Page 0 is falsy and goes to the base class; any later page continues the home page's list.
    return position.page ? this.doInfinite() : super.loadVendors(position);
  }

  /**
   * Lets the home page load more vendors, and returns the new ones. Returns none if the home page has started another
   * search.
   */
  private async doInfinite(): Promise<readonly Partner[]> {
    const { nearByVendorList: homePageList } = this.vendors;
    const knownVendors = this.homePageVendors;
    // A different array means that its vendors don't continue the ones shown here, so nothing may
    // be appended.
    if (homePageList.items() !== knownVendors) return [];
    await homePageList.next();
    // Passes the failure on to the caller. Returning normally would make the failed load look like
    // a successful one.
    if (homePageList.hasFailed()) throw homePageList.failure();
    this.homePageVendors = homePageList.items();
    // The known vendors are skipped by their count: if 10 were known and the list now has 20, the
    // result is the last 10. This relies on new vendors being added at the end.
    return this.homePageVendors.slice(knownVendors.length);
  }

  // ---- filter buttons

  protected filterMenu(chip: FilterChip): void {
    // The chip is toggled and stored before the cases part, so `ngOnInit` can restore it whatever
    // kind it is. Sort and Nearest end here without touching `filterModel`; the other chips change
    // the filter and announce it.
    const { common, events, values } = this;
    const changedChip = this.selectChip(chip.id, !chip.isSelect);
    common.keep('isFilterSelected', changedChip);
    if (chip.id === Chip.Sort) return void this.openSortSheet(changedChip);
    if (chip.id === Chip.Nearest) return this.sort(1);
    values.filterModel = withChip(values.filterModel, changedChip);
    events.setnearByVendorEvent(values.filterModel);
  }

  /**
   * Replaces the chip by a changed copy in a new array, and returns the copy. Callers must go on
   * with the returned chip, because the one they hold still has the old `isSelect`. The `id` must
   * belong to a chip in the list, since the result is asserted to exist.
   */
  private selectChip(id: number, isSelect: boolean): FilterChip {
    const { values } = this;
    values.sortTypeList = values.sortTypeList.map((chip) => (chip.id === id ? { ...chip, isSelect } : chip));
    return values.sortTypeList.find((chip) => chip.id === id)!;
  }

  private async openSortSheet(chip: FilterChip): Promise<void> {
    const answer = await this.dialogs.open<number | 'clear'>(
      SortSheetComponent,
      { chip, initialOption: this.selectedOption },
      { cssClass: 'fit', breakpoints: [0, 1], initialBreakpoint: 1 },
    );
    // A number is the chosen sort option. It is remembered so that the sheet opens with it next
    // time, and then applied.
    if (typeof answer === 'number') this.sort((this.selectedOption = answer));
  }

  private sort(option: number): void {
    const { nearByVendorList: homePageList } = this.vendors;
    // Must be read before the loop, which can give the home page's list a new array. If the
    // vendors were from another search already, the old marker is kept, so `doInfinite` still
    // returns none.
    const isSameSearch = homePageList.items() === this.homePageVendors;
    for (const list of [this.nearByVendorList, homePageList]) list.update((vendors) => sortVendors(vendors, option));
    if (isSameSearch) this.homePageVendors = homePageList.items();
  }

  protected segmentClick(method: DeliveryMethod): void {
    this.selectSegment.set(method);
    this.vendors.segmentClick(method);
  }
}
