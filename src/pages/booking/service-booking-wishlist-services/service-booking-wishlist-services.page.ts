import { Component, inject } from '@angular/core';
import { addIcons } from 'ionicons';
import { trashOutline } from 'ionicons/icons';
import { IONIC } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import type { ServiceOverview } from '../../../records/booking.ts';
import { AppApiService } from '../../../services/server/app-api.service.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { PagedList } from '../../../utility/lists/paged-list.ts';
import { Attempt } from '../../../utility/messages/messages.ts';
import { ServiceCardsComponent } from '../service-cards.component.ts';
import { ServicePages } from '../service-pages.ts';

addIcons({ trashOutline });

@Component({
  selector: 'app-service-booking-wishlist-services',
  templateUrl: './service-booking-wishlist-services.page.html',
  imports: [IONIC, SHARED, ServiceCardsComponent],
})
export class ServiceBookingWishlistServicesPage {
  private readonly api = inject(AppApiService);
  private readonly attempt = new Attempt();
  private readonly common = inject(CommonUtility);
  private readonly pageSize = inject(AppVariables).recordPerPageCount;
  protected readonly pages = inject(ServicePages);

  /** The ids of services deleted from the wishlist. A reply sent before the deletion can still contain them. */
  private readonly deletedIds = new Set<number>();
  protected readonly services: PagedList<ServiceOverview> = new PagedList(
    ({ offset }) => this.getServiceHomePageServices(offset),
    {
      pageSize: this.pageSize,
      read: (page) =>
        this.withoutDeleted(page).filter(({ Id }) => !this.services.items().some((shown) => shown.Id === Id)),
      onFailure: (failure) => this.common.showRefusal(failure),
    },
  );

  constructor() {
    void this.services.restart();
  }

  /**
   * Loads the next services. The server sends only whole pages, so after a deletion the reply can contain services that
   * are already shown.
   */
  private getServiceHomePageServices(offset: number): Promise<ServiceOverview[]> {
    const page = Math.floor(offset / this.pageSize) + 1;
    return this.common.ask(this.api.getSercviceHomeWishlist(0, page, this.pageSize), 'r');
  }

  private withoutDeleted(services: readonly ServiceOverview[]): ServiceOverview[] {
    return services.filter(({ Id }) => !this.deletedIds.has(Id));
  }

  /** Removes a service from the list immediately, and puts it back if the request fails. */
  protected async deleteWishlistItem(service: ServiceOverview): Promise<void> {
    const { Id } = service;
    const index = this.services.items().indexOf(service);
    this.deletedIds.add(Id);
    this.services.update((items) => this.withoutDeleted(items));
    await this.attempt.run(async () => {
      try {
        const remaining = await this.common.ask(this.api.deleteWishlistedItem(Id), 'r');
        // Some servers send an empty list instead of the remaining services.
        if (remaining.length) this.services.update(() => this.withoutDeleted(remaining));
      } catch (failure) {
        this.deletedIds.delete(Id);
        this.services.update((items) => (items.includes(service) ? items : items.toSpliced(index, 0, service)));
        this.common.showFailure(failure);
      }
    });
  }
}
