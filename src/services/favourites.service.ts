import { Service, inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { firstValueFrom } from 'rxjs';
import type { ProductOverview } from '../records/storefront.ts';
import { AppVariables } from '../utility/app-variables.ts';
import { CommonUtility } from '../utility/common-utility.ts';
import { isAnswered } from '../utility/failures.ts';
import { EventsService } from './events.service.ts';
import { OrderService } from './order.service.ts';

/** The customer's hearts on products. */
@Service()
export class FavouritesService {
  private readonly common = inject(CommonUtility);
  private readonly events = inject(EventsService);
  private readonly navigation = inject(NavController);
  private readonly orderService = inject(OrderService);
  private readonly values = inject(AppVariables);
  private readonly running = new Set<number>();

  /** Flips the heart of a product, on all its records: at once, and back when the server doesn't follow. */
  async toggle(...records: [ProductOverview, ...ProductOverview[]]): Promise<void> {
    const { common, running, values } = this;
    const [{ Id: ProductId, IsFavourite }] = records;
    if (!values.isLogin) return void this.navigation.navigateForward('sign-in', { state: {} });
    if (running.has(ProductId)) return;

    const request = { CustomerId: values.customerId, ProductId, Status: !IsFavourite };
    const mark = (isMarked: boolean) => records.forEach((product) => (product.IsFavourite = isMarked));
    const undo = (reason: string) => {
      mark(IsFavourite);
      common.showErrorToast(reason);
    };
    const text = (name: string) => common.getLanguageResoureString(`food.delivery.${name}`);
    running.add(ProductId);
    mark(request.Status);
    try {
      const { e } = await firstValueFrom(this.orderService.foodDeliveryProductAddFavourite(request));
      if (e) return undo(e);
      common.showSuccessToast(
        text(request.Status ? 'successfullyAddItemInBookmark' : 'successfullyToRemoveItemInBookmark'),
      );
      if (!request.Status) this.events.removerFromfavouriteSend(request);
    } catch (failure) {
      undo(isAnswered(failure) ? '' : text('ErrorToAddItemInBookmark'));
    } finally {
      running.delete(ProductId);
    }
  }
}
