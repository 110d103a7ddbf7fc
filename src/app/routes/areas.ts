import { account } from './account.ts';
import { booking } from './booking.ts';
import { guardBuying } from './buying.ts';
import { foodOrder } from './food-order.ts';
import { information } from './information.ts';
import { location } from './location.ts';
import { orders } from './orders.ts';
import { createRoutes } from './page-modules.ts';
import { shell } from './shell.ts';
import { shop } from './shop.ts';
import { storefront } from './storefront.ts';
import { subscription } from './subscription.ts';
import { support } from './support.ts';
import { wallet } from './wallet.ts';

const pagesByArea = [
  shell,
  location,
  account,
  storefront,
  foodOrder,
  orders,
  booking,
  subscription,
  wallet,
  shop,
  support,
  information,
];

export default pagesByArea.flatMap(createRoutes).map(guardBuying);
