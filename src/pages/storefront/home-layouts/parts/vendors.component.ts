/*
 * Shows a heading made from the shop type's name, and below it the vendor cards. The heading stays
 * even when there are no cards. Whether cards appear depends on the vendors in `initialData`, but
 * the cards themselves read the layout's own paged list, which can grow. A chosen vendor goes to
 * the layout's `getVendorDetails`.
 */
import { Component, inject } from '@angular/core';
import { ShelfHeadComponent } from '../../../../components/widgets/shelf-head/shelf-head.component.ts';
import { VendorCardsComponent } from '../../vendor-cards.component.ts';
import { HomeLayout } from '../home-layout.ts';

@Component({
  selector: 'app-layout-vendors',
  template: `
    <section class="section">
      <app-shelf-head [hasSeeAll]="false">
        <img src="assets/img/cutlery-icon.png" width="24" height="24" alt="" />
        {{ layout.values.shopType.Name }}&nbsp;{{ layout.ShopByVendorTitle }}
      </app-shelf-head>
      @if (layout.initialData.nearByVendorList.length) {
        <app-vendor-cards
          [list]="layout.nearByVendorList"
          pageName="food-delivery-home"
          (chosen)="layout.getVendorDetails($event)"
        />
      }
    </section>
  `,
  styles: `
    img {
      vertical-align: -4px;
    }
  `,
  imports: [ShelfHeadComponent, VendorCardsComponent],
})
export class VendorsComponent {
  protected readonly layout = inject(HomeLayout);
}
