/*
 * Switches a service's heart through `Hearts`, which gets the callbacks to change the list, send
 * the request and report a failure.
 */
import { Service, inject } from '@angular/core';
import type { ServiceOverview } from '../../records/booking.ts';
import { Hearts } from '../../services/hearts/hearts.ts';
import { OrderService } from '../../services/server/order.service.ts';
import { CommonUtility } from '../../utility/common-utility.ts';
import type { PagedList } from '../../utility/lists/paged-list.ts';

@Service()
export class ServiceWishlist {
  private readonly common = inject(CommonUtility);
  private readonly hearts = inject(Hearts);
  private readonly orderService = inject(OrderService);

  toggle({ Id: ServiceId, isWishlisted }: ServiceOverview, list: PagedList<ServiceOverview>): Promise<boolean> {
    // The key contains the service's id, so each service has its own.
    return this.hearts.toggle({
      key: `service ${ServiceId}`,
      isOn: isWishlisted,
      // Replaces the changed service with a copy and keeps the other objects, so the list signals
      // a change without altering existing records.
      setOn: (isOn) =>
        list.update((services) =>
          services.map((service) => (service.Id === ServiceId ? { ...service, isWishlisted: isOn } : service)),
        ),
      send: () => this.common.ask(this.orderService.homeserviceAddToWishlist({ CustomerId: 0, ServiceId })),
      onFailure: (failure) => this.common.showFailure(failure, { fallbackLabel: 'Error to add item in wishlist' }),
    });
  }
}
