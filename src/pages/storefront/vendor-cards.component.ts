/*
 * Draws the vendors of a paged list as cards, followed by the list's end, which gets the same list
 * along with the hint and a placeholder card. A click emits the vendor and does nothing else, so
 * the parent decides where it leads.
 */
import { Component, input, output } from '@angular/core';
import { ListEndComponent } from '../../components/widgets/list-end/list-end.component.ts';
import type { Partner } from '../../records/storefront.ts';
import type { PagedList } from '../../utility/lists/paged-list.ts';
import { FoodDeliveryVendorComponent } from './food-delivery-vendor/food-delivery-vendor.component.ts';

@Component({
  selector: 'app-vendor-cards',
  template: `
    <div class="cards">
      @for (vendor of list().items(); track vendor.Id) {
        <app-food-delivery-vendor-component
          [vendorItems]="vendor"
          [pageName]="pageName()"
          [showDistance]="showDistance()"
          (click)="chosen.emit(vendor)"
        />
      }
      <app-list-end [list]="list()" [hint]="hint()" imagePath="assets/no-nearby-restaurtant.png">
        <ng-template>
          <div class="shop">
            <div class="ghost picture"></div>
            <h3><div class="ghost" style="width: 60%"></div></h3>
            <div class="facts"><div class="ghost" style="width: 40%"></div></div>
          </div>
        </ng-template>
      </app-list-end>
    </div>
  `,
  imports: [FoodDeliveryVendorComponent, ListEndComponent],
})
export class VendorCardsComponent {
  /**
   * The list itself is passed, not its items, because the end of the list needs it too. Cards are
   * tracked by vendor `Id`, so an `Id` should occur once across the loaded pages.
   */
  readonly list = input.required<PagedList<Partner, unknown>>();
  /** The label key of the text for an empty list. */
  readonly hint = input('');
  readonly pageName = input('');
  readonly showDistance = input(true);
  /**
   * Emits the whole record, so the parent need not look the vendor up by its id.
   */
  readonly chosen = output<Partner>();
}
