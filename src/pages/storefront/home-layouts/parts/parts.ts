import { BannersComponent } from './banners.component.ts';
import { MenuButtonComponent } from './menu-button.component.ts';
import { PlaceComponent } from './place.component.ts';
import { ProductsByCategoryComponent } from './products-by-category.component.ts';
import { ProductsComponent } from './products.component.ts';
import { ShopTypeComponent } from './shop-type.component.ts';
import { TilesComponent } from './tiles.component.ts';
import { VendorsComponent } from './vendors.component.ts';

/** The components from which the layouts of the home page are built. */
export const LAYOUT_PARTS = [
  BannersComponent,
  MenuButtonComponent,
  PlaceComponent,
  ProductsByCategoryComponent,
  ProductsComponent,
  ShopTypeComponent,
  TilesComponent,
  VendorsComponent,
] as const;
