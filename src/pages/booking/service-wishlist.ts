import { Service, inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import type { CatalogueService } from '../../records/booking.ts';
import { OrderService } from '../../services/order.service.ts';
import { AppVariables } from '../../utility/app-variables.ts';
import { CommonUtility } from '../../utility/common-utility.ts';
import { Attempt } from '../../utility/messages.ts';
import type { PagedList } from '../../utility/paged-list.ts';

/** The hearts of the services that a page lists. */
@Service()
export class ServiceWishlist {
  private readonly attempt = new Attempt();
  private readonly common = inject(CommonUtility);
  private readonly navigation = inject(NavController);
  private readonly orderService = inject(OrderService);
  private readonly values = inject(AppVariables);

  /** Flips a heart at once, and back when the server doesn't follow. Guests are asked who they are. */
  async toggle({ Id: ServiceId, isWishlisted }: CatalogueService, list: PagedList<CatalogueService>): Promise<void> {
    if (!this.values.isLogin) {
      void this.navigation.navigateForward('sign-in', { state: {} });
      return;
    }
    const mark = (isWishlisted: boolean) =>
      list.update((services) => services.map((one) => (one.Id === ServiceId ? { ...one, isWishlisted } : one)));
    mark(!isWishlisted);
    await this.attempt.run(async () => {
      try {
        await this.common.ask(this.orderService.homeserviceAddToWishlist({ CustomerId: 0, ServiceId }));
      } catch (failure) {
        mark(isWishlisted);
        this.common.showFailure(failure, { otherwise: 'Error to add item in wishlist' });
      }
    });
  }
}
