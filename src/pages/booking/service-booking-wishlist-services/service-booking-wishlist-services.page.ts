import { Component, inject } from '@angular/core';
import { addIcons } from 'ionicons';
import { trashOutline } from 'ionicons/icons';
import { KIT } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import type { CatalogueService } from '../../../records/booking.ts';
import { AppApiService } from '../../../services/server/app-api.service.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { PagedList } from '../../../utility/lists/paged-list.ts';
import { Attempt } from '../../../utility/messages/messages.ts';
import { ServiceCardsComponent } from '../service-cards.component.ts';
import { ServicePages } from '../service-pages.ts';

addIcons({ trashOutline });

/** The services that the customer has saved. */
@Component({
  selector: 'app-service-booking-wishlist-services',
  templateUrl: './service-booking-wishlist-services.page.html',
  imports: [KIT, SHARED, ServiceCardsComponent],
})
export class ServiceBookingWishlistServicesPage {
  private readonly api = inject(AppApiService);
  private readonly attempt = new Attempt();
  private readonly common = inject(CommonUtility);
  private readonly pageSize = inject(AppVariables).recordPerPageCount;
  protected readonly pages = inject(ServicePages);

  /** Taken off the list here, though a reply that is still on its way may name them. */
  private readonly deleted = new Set<number>();
  protected readonly services: PagedList<CatalogueService> = new PagedList(
    ({ offset }) => this.getServiceHomePageServices(offset),
    {
      pageSize: this.pageSize,
      read: (page) => this.remaining(page).filter(({ Id }) => !this.services.items().some((one) => one.Id === Id)),
      failed: (failure) => this.common.showRefusal(failure),
    },
  );

  constructor() {
    void this.services.restart();
  }

  /** Entries move up when one is deleted: the next page is the one in which the list now ends. */
  private getServiceHomePageServices(offset: number): Promise<CatalogueService[]> {
    const page = Math.floor(offset / this.pageSize) + 1;
    return this.common.ask(this.api.getSercviceHomeWishlist(0, page, this.pageSize), 'r');
  }

  private remaining(services: readonly CatalogueService[]): CatalogueService[] {
    return services.filter(({ Id }) => !this.deleted.has(Id));
  }

  /** Off the list at once, and back in its place when the server doesn't follow. */
  protected async deleteWishlistItem(service: CatalogueService): Promise<void> {
    const { Id } = service;
    const at = this.services.items().indexOf(service);
    this.deleted.add(Id);
    this.services.update((items) => this.remaining(items));
    await this.attempt.run(async () => {
      try {
        const left = await this.common.ask(this.api.deleteWishlistedItem(Id), 'r');
        if (left.length) this.services.update(() => this.remaining(left)); // some servers answer without the rest
      } catch (failure) {
        this.deleted.delete(Id);
        this.services.update((items) => (items.includes(service) ? items : items.toSpliced(at, 0, service)));
        this.common.showFailure(failure);
      }
    });
  }
}
