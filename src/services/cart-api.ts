import { inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { EMPTY, type Observable } from 'rxjs';
import type { AddToCartRequest, AddToCartResult } from '../records/food-order.ts';
import { ApiService } from './api-service.ts';

/** What the services with access to the general shop's cart and wishlist share. */
export abstract class CartApi extends ApiService {
  private readonly navigation = inject(NavController);

  getCartListCount() {
    return this.get<number>('ShoppingCart', 'ShoppingCartlistCount', {
      customerId: this.getCustomerId(),
    });
  }

  getWishlistCount() {
    return this.get<number>('ShoppingCart', 'WishlistCount', { customerId: this.getCustomerId() });
  }

  protected changeCart(request: AddToCartRequest, customerId = this.getCustomerId()) {
    return this.post<AddToCartResult>('ShoppingCart', 'AddProductToCart_Catalog', {
      a: this.json(request),
      cid: customerId,
    }).holding({ shoppingCart: [] });
  }

  /** A new entry of the cart, or of the wishlist. */
  protected addition(productId: number, quantity: number, type: 1 | 2 = 1): AddToCartRequest {
    return {
      productId,
      shoppingCartTypeId: type,
      quantity,
      customerId: this.values.customerId,
      forceredirection: false,
      DeleteQuantityFlag: false,
    };
  }

  /** Sends a guest to sign in. The guest's request is never made: it completes without a reply. */
  protected ifSignedIn<Reply>(request: () => Observable<Reply>): Observable<Reply> {
    if (this.values.isLogin) return request();
    void this.navigation.navigateRoot('/sign-in');
    return EMPTY;
  }
}
