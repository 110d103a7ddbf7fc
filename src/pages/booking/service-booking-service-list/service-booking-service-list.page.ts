/*
 * Loads services page by page for the category that the URL carries as JSON. The constructor
 * listens to the query parameters, and each new category sets the id and restarts the list, which
 * then fetches its pages with that id. The first load comes the same way, because the route
 * reports its current parameters on subscription.
 */
import { Component, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { distinctUntilChanged, map } from 'rxjs';
import { IONIC } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import type { ServiceCategory } from '../../../records/booking.ts';
import { AppApiService } from '../../../services/server/app-api.service.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { PagedList } from '../../../utility/lists/paged-list.ts';
import { parseJson } from '../../../utility/store/local-store.ts';
import { HeartComponent } from '../heart.component.ts';
import { ServiceCardsComponent } from '../service-cards.component.ts';
import { ServicePages } from '../service-pages.ts';
import { ServiceWishlist } from '../service-wishlist.ts';

/** Lists the services of the category in the URL, or all services if the URL has none. */
@Component({
  selector: 'app-service-booking-service-list',
  templateUrl: './service-booking-service-list.page.html',
  imports: [HeartComponent, IONIC, SHARED, ServiceCardsComponent],
})
export class ServiceBookingServiceListPage {
  private readonly api = inject(AppApiService);
  private readonly common = inject(CommonUtility);
  private readonly pageSize = inject(AppVariables).recordPerPageCount;
  protected readonly pages = inject(ServicePages);
  protected readonly wishlist = inject(ServiceWishlist);

  /**
   * Zero stands for no category. Each request reads the field when it starts, so it has to be set
   * before the list restarts.
   */
  private categoryId = 0;
  /**
   * The list counts pages from 0 and the server from 1, so page 0 is requested as 1.
   */
  protected readonly services = new PagedList(({ page }) => this.getServiceList(page + 1), {
    pageSize: this.pageSize,
    onFailure: (failure) => this.common.showRefusal(failure),
  });

  constructor() {
    inject(ActivatedRoute)
      .queryParamMap.pipe(
        map((params) => params.get('Category')),
        distinctUntilChanged(),
        takeUntilDestroyed(),
      )
      .subscribe((category) => {
        // A category without an id counts as no category.
        this.categoryId = parseJson<Partial<ServiceCategory>>(category)?.Id ?? 0;
        void this.services.restart({ clear: true });
      });
  }

  private getServiceList(page: number) {
    return this.common.ask(this.api.getCustomerServicesFromCategoryId(this.categoryId, page, this.pageSize), 'r');
  }
}
