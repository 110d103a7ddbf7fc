import { Service, inject } from '@angular/core';
import type { GoodsChoice } from '../records/shop.ts';
import { CommonUtility } from '../utility/common-utility.ts';
import { Attempt } from '../utility/messages.ts';
import { CartCount } from './cart-count.service.ts';
import { OrderService } from './order.service.ts';

/** Puts goods into the general shop's cart, and tells the customer. */
@Service()
export class GoodsCartService {
  private readonly attempt = new Attempt();
  private readonly cartCount = inject(CartCount);
  private readonly common = inject(CommonUtility);
  private readonly orderService = inject(OrderService);

  /** One unit, with what was chosen of its attributes. True when it is in. */
  add(productId: number, choices: readonly GoodsChoice[] = []): Promise<boolean> {
    const { common } = this;
    return this.attempt.run(async () => {
      try {
        const { r } = await common.ask(this.orderService.addtocartDetails(productId, 1, choices));
        if (!r) throw undefined;
        common.showSuccessToast(common.getLanguageResoureString('app.ecomerce.addtocart'));
        this.cartCount.refresh();
        return true;
      } catch (failure) {
        common.showFailure(failure, { first: ['Product'] });
        return false;
      }
    });
  }
}
