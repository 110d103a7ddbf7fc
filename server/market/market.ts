/*
 * Creates every part of the marketplace once and connects them. The fields are initialised from
 * top to bottom, and parts receive the ones they need through their constructors, so a field can
 * only use those above it. Parts that need many others receive the market itself. Since they share
 * instances, such as the one clock, a change made through one part is seen by the others.
 */
import { Documents } from '../hosted/documents.ts';
import { Customers } from './account/customers.ts';
import { Clock } from './clock.ts';
import { Checkout } from './food-order/checkout.ts';
import { Coupons } from './food-order/coupons.ts';
import { FoodCarts, LineIds } from './food-order/food-carts.ts';
import { FoodOrders } from './food-order/food-orders.ts';
import { Places } from './location/places.ts';
import { OrderBook } from './orders/order-book.ts';
import { Outbox } from './outbox.ts';
import { Papers } from './papers.ts';
import { Payments } from './payments.ts';
import { startSettings } from './settings.ts';
import { Notifications } from './shell/notifications.ts';
import { Goods } from './shop/goods.ts';
import { Discovery } from './storefront/discovery.ts';
import { Favourites } from './storefront/favourites.ts';
import { Catalogue } from './vendor/catalogue.ts';
import { Reviews } from './vendor/reviews.ts';
import { Cashbacks } from './wallet/cashback.ts';
import { WalletPasswords } from './wallet/wallet-passwords.ts';
import { Wallets } from './wallet/wallets.ts';

/** The whole marketplace, as it stands when the server starts. */
export class Market {
  readonly clock = new Clock();
  readonly settings = startSettings();
  readonly outbox = new Outbox(this.clock);
  readonly documents = new Documents();
  readonly papers = new Papers();
  readonly customers = new Customers(this.clock, this.outbox);
  readonly favourites = new Favourites();
  readonly lineIds = new LineIds();
  /**
   * Carts take their line ids from the shared lineIds object, which must exist first.
   */
  readonly foodCarts = new FoodCarts(this.lineIds);
  readonly catalogue = new Catalogue(this.foodCarts, this.favourites);
  readonly goods = new Goods(this.catalogue);
  readonly places = new Places(this.customers, this.settings);
  readonly wallets = new Wallets(this.clock);
  readonly walletPasswords = new WalletPasswords(this.clock);
  readonly orderBook = new OrderBook(this.clock);
  /**
   * FoodOrders receives a market that is still being built: the fields below are undefined until
   * their turn, so its constructor must not read them. The order book has to come before this
   * line, and coupons and cashback after it.
   */
  readonly foodOrders = this.orderBook.add(new FoodOrders(this));
  readonly reviews = new Reviews(this.clock, this.customers, this.orderBook);
  readonly coupons = new Coupons(this.clock, this.foodCarts, this.foodOrders);
  readonly cashback = new Cashbacks(this.clock, this.customers, this.foodOrders);
  readonly payments = new Payments();
  readonly checkout = new Checkout(this);
  readonly notifications = new Notifications();
  readonly discovery = new Discovery(this);
}
