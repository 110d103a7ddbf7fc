/*
 * Loads a product's current record, keeps the customer's choice of options and works out the price
 * from both. The choice lives in one signal: preselected values start it, each selection replaces
 * it, and the price, the marked options and the cart all read it. `addtocart` checks the sign-in
 * and the opening state, then hands over to `addUnit`, which adds the product and settles what
 * happens if the cart must be cleared first.
 */
import { NgTemplateOutlet } from '@angular/common';
import { Component, computed, inject, input, signal, type OnInit } from '@angular/core';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { NavController } from '@ionic/angular/nav-controller';
import { addIcons } from 'ionicons';
import { cartOutline, heart, heartOutline } from 'ionicons/icons';
import { AttributeControlType, ProductSubType } from '../../../common/enums.ts';
import type { ProductAttribute, ProductOverview } from '../../../records/storefront.ts';
import { FoodCartService } from '../../../services/cart/food-cart.service.ts';
import { FavouritesService } from '../../../services/hearts/favourites.service.ts';
import { OrderService } from '../../../services/server/order.service.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { isRefusal } from '../../../utility/asking/failures.ts';
import { Busy } from '../../../utility/busy.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { inFront } from '../../../utility/pages/in-front.ts';
import { IONIC } from '../../kit.ts';
import { SHARED } from '../../shared.ts';
import { shareHeart } from '../../widgets/product-list-item/shared-heart.ts';
import { Popups } from '../popups.ts';
import {
  choose,
  chosenValueIds,
  priceWithOptions,
  selectPreselected,
  shownAttributes,
  type Selection,
} from './selection.ts';

addIcons({ cartOutline, heart, heartOutline });

/** Shows a product with its options, and puts one unit with the chosen options into the cart. */
@Component({
  selector: 'app-food-delivery-product-attribute',
  templateUrl: './food-delivery-product-attribute.component.html',
  styleUrl: './food-delivery-product-attribute.component.css',
  imports: [IONIC, NgTemplateOutlet, SHARED],
})
export class FoodDeliveryProductAttributeComponent implements OnInit {
  /** The product's record from the list that opened this modal. */
  readonly product = input.required<ProductOverview>();
  readonly vendorClosedMessage = input('');

  private readonly cart = inject(FoodCartService);
  private readonly common = inject(CommonUtility);
  private readonly favourites = inject(FavouritesService);
  private readonly isInFront = inFront();
  private readonly overlay = inject(IonModalToken);
  private readonly navigation = inject(NavController);
  private readonly orderService = inject(OrderService);
  private readonly popups = inject(Popups);
  protected readonly values = inject(AppVariables);

  /**
   * Templates can't reach imported enums, so these two fields pass them on.
   */
  protected readonly ControlType = AttributeControlType;
  protected readonly SubType = ProductSubType;
  protected readonly canOrder = this.common.placeOrderFromWebEnabled();
  protected readonly adding = new Busy();
  protected readonly hasFailed = signal(false);
  /** The product's current record with its options, loaded from the server. */
  protected readonly loadedProduct = signal<ProductOverview | undefined>(undefined);
  protected readonly productAttributeList = signal<Selection>([]);

  /**
   * Before the product is loaded this works on an empty list, so it can be read at any time.
   */
  protected readonly attributes = computed(() => shownAttributes(this.loadedProduct()?.ProductAttributes ?? []));
  /**
   * Read this and `description` only after `loadedProduct` is set: the `!` merely quiets the type
   * check, and taking fields from undefined would throw.
   */
  protected readonly productPrice = computed(() => {
    const { ProductAttributes, ProductPrice } = this.loadedProduct()!;
    return priceWithOptions(ProductPrice, ProductAttributes, this.productAttributeList());
  });
  /** The full or the short description. If the product has both, none is shown. */
  protected readonly description = computed(() => {
    const { FullDescription, ShortDescription } = this.loadedProduct()!;
    // An empty full description is skipped as well: "" and "Spicy soup" give "Spicy soup".
    return FullDescription && ShortDescription ? null : FullDescription || ShortDescription;
  });

  ngOnInit(): void {
    void this.GetVendorMenuProductById();
  }

  protected async GetVendorMenuProductById(): Promise<void> {
    const { Id, VendorId } = this.product();
    this.hasFailed.set(false);
    try {
      const product = await this.common.require(this.orderService.GetVendorMenuProductById(VendorId, Id), 'l');
      // Each load starts the selection anew from the preselected values, so a repeated load drops
      // what the customer had chosen.
      this.productAttributeList.set(selectPreselected(product.ProductAttributes));
      this.loadedProduct.set(shareHeart(product));
    } catch (failure) {
      // The request may fail after the customer has moved on, and a message would then appear over
      // something else.
      if (!this.isInFront()) return;
      this.common.showFailure(failure);
      // After any other failure the modal stays open with `hasFailed` set, as a later try may
      // succeed.
      if (isRefusal(failure))
        await this.overlay.dismiss(); // the server would refuse a second try, too
      else this.hasFailed.set(true);
    }
  }

  /**
   * This looks through all chosen ids of the attribute, so it also suits attributes that allow
   * several values.
   */
  protected isChosen(attribute: ProductAttribute, valueId: number): boolean {
    return chosenValueIds(this.productAttributeList(), attribute).includes(valueId);
  }

  /** The id of the chosen value, for lists and radio buttons, which allow only one. */
  protected chosenValueId(attribute: ProductAttribute): number | undefined {
    return chosenValueIds(this.productAttributeList(), attribute)[0];
  }

  protected selectProductAttribute(attribute: ProductAttribute, valueId: number): void {
    // A signal reports a change only if it gets a different object, so `choose` must return a new
    // selection instead of altering the old one.
    this.productAttributeList.update((selection) => choose(selection, attribute, valueId));
  }

  protected addtocart(product: ProductOverview): void {
    // The sign-in comes first, so guests are sent there even if the shop is closed.
    if (!this.values.isLogin) {
      void this.overlay.dismiss();
      void this.navigation.navigateRoot('/sign-in');
    } else if (!product.IsOpen) {
      // The modal stays open here, so the customer can go on looking at the product.
      this.cart.showVendorClosed(product, this.vendorClosedMessage());
    } else {
      void this.adding.run(() => this.addUnit(product));
    }
  }

  /**
   * Closes the modal once the product is added. If the cart asks a question instead, the customer
   * has to agree before it is cleared and the product is sent again.
   */
  private async addUnit({ Id, ProductAttributes }: ProductOverview): Promise<void> {
    const { cart } = this;
    // Read once before the first wait, so the second attempt sends the same options even if the
    // customer has changed them meanwhile.
    const selection = this.productAttributeList();
    // What counts is whether the product has attributes at all, not whether one is chosen; an
    // empty selection also goes through `addWithAttributes`.
    const add = (clearsCart = false) =>
      ProductAttributes.length ? cart.addWithAttributes(Id, selection) : cart.add(Id, clearsCart);
    const { isAdded, question } = await add();
    if (isAdded) return void (await this.overlay.dismiss());
    // Nothing was added and there is nothing to ask, so the modal simply stays open.
    if (!question) return;
    // The question would make no sense on another page, so the customer is only told that the
    // product wasn't added.
    if (!this.isInFront()) return cart.showNotAdded();
    if (await cart.confirmClearing(question, 'common.no')) {
      // The modal can close before the cart has finished, because `add` keeps the cart, the id and
      // the selection in its closure.
      void this.overlay.dismiss();
      await cart.clearAndAdd(() => add(true));
    }
  }

  protected async addFavourite(product: ProductOverview): Promise<void> {
    // For guests the modal closes first, but `toggle` is called for them too and decides what
    // happens.
    if (!this.values.isLogin) void this.overlay.dismiss();
    await this.favourites.toggle(product);
  }

  protected async subscribeProduct({ Id: productId }: ProductOverview): Promise<void> {
    void this.overlay.dismiss();
    // The product's id travels in the navigation state and doesn't appear in the page's path.
    await this.navigation.navigateForward('subscription-page', { state: { productId, backButton: false } });
  }

  protected previewImage(pictureUrl: string): void {
    // This modal isn't dismissed, so the chosen options are still there after the photo is closed.
    void this.popups.showPhoto(pictureUrl);
  }

  protected close(): void {
    void this.overlay.dismiss();
  }
}
