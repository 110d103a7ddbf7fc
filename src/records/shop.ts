import type { ShoppingCartItem } from './food-order.ts';
import type { Parts } from './parts.ts';
import type { PictureModel, ProductAttribute, ProductCategory, ProductOverview, ProductPrice } from './storefront.ts';

export interface BannerAdvertisement {
  PictureUrl: string;
}

export interface Manufacturer {
  Id: number;
  Name: string;
  PictureModel: PictureModel | null;
}

/** Which page of a product listing is wanted, and what the last one said. */
export interface ProductPaging {
  PageNumber: number;
  FirstItem: number;
  PageSize: number;
  TotalItems: number;
  TotalPages: number;
  HasNextPage: boolean;
  HasPreviousPage: boolean;
}

/** Everything about one product. HTML comes from the operator. */
export interface ProductDetailsModel {
  Id: number;
  Name: string;
  /** The last part of the address that is shared. */
  SeName: string;
  /** Null: not to be shared. */
  PageShareCode?: string | null;
  AddToCart: { DisableWishlistButton: boolean; DisableBuyButton: boolean } | null;
  PictureModels: PictureModel[];
  DefaultPictureModel: PictureModel | null;
  ProductPrice: (Pick<ProductPrice, 'Price'> & Partial<ProductPrice>) | null;
  ProductReviewOverview: { AllowCustomerReviews: boolean; RatingSum: number | null; TotalReviews: number } | null;
  Sku: string | null;
  IsFreeShipping: boolean;
  DeliveryDate: string | null;
  StockAvailability: string | null;
  ProductAttributes: ProductAttribute[];
  ShortDescription: string | null;
  /** HTML. */
  FullDescription: string | null;
  Warranty: string | null;
  IsWarrantyEnabled: boolean;
  /** Below the server's base address. */
  DataSheetUrl: string | null;
  IsDataSheetEnabled: boolean;
  /** HTML. */
  ShippingPolicy: string | null;
  IsShippingPolicyEnabled: boolean;
  /** HTML. */
  ReturnPolicy: string | null;
  IsReturnPolicyEnabled: boolean;
  VendorModel: Seller | null;
}

export interface Seller {
  Id: number;
  Name: string | null;
}

/** A product beside another one: what else was bought, or goes with it. */
export interface ListedProduct {
  Id: number;
  Name: string;
  DefaultPictureModel: PictureModel | null;
  ProductPrice: Pick<ProductPrice, 'Price'> | null;
  /** 0: cannot be added. */
  IsProductOut?: number | string | boolean;
  productDetailsVM?: { ProductAttributes: ProductAttribute[] } | null;
}

export const listedParts: Parts<ListedProduct> = { 'productDetailsVM?': { ProductAttributes: [{ Values: [] }] } };

/** What the search finds. */
export interface FoundProduct {
  Id: number;
  Name: string;
}

/** The value that the customer has chosen of one attribute of a product. */
export interface GoodsChoice {
  ProductAttributeSelectedValues: [
    { CustomerEnterQuantity: '1'; ProductAttributeSelectedValueId: number; ProductId: number },
  ];
  ProductId: number;
  UpdatedShoppingCartItemId: number;
  ProductAttributeMappingId: number;
}

export interface ProductReview {
  CustomerName: string;
  /** The date as it is shown. */
  WrittenOnStr: string;
  /** Whole stars or halves. */
  Rating: number;
  ReviewText: string | null;
  /** The page's own: a long text is shown whole. */
  show?: boolean;
}

export interface ProductReviews {
  ProductName: string;
  Items: ProductReview[];
}

export interface ProductByMail {
  FriendEmail: string;
  /** Null when none was ever typed. */
  PersonalMessage: string | null;
  ProductId: number;
  ProductName: '';
  YourEmailAddress: string;
}

/** What the application keeps of a product in the wishlist. */
export interface WishlistEntry {
  ProductId?: number | string;
  productId?: number | string;
}

export interface Wishlist {
  Items: ShoppingCartItem[];
}

export interface WishlistRemoval {
  ProductItemId: number;
  ReturnQuantity: 0;
  IsRemoveFormCart: true;
}

export interface AddProductReview {
  Title: string;
  ReviewText: string;
  Rating: number;
  productId: number;
  CustomProperties: Record<string, never>;
}

export interface CategoryPage {
  CommonSettings: { ShowProductCategoriesWithProductsOnHomepage: boolean } | null;
  CategoryModel: ProductCategory[];
}

export interface PriceFilter {
  /** As "100-500". */
  PriceRangeFilter: string;
}

/** How a listing is narrowed. The filter works on the listing's own record. */
export interface ProductFilterModel {
  /** The category as a record at first, later its id; empty when there is none. */
  category: ProductCategory | number | string | Record<string, never>;
  subCategory: string;
  priceRange: { lower: number; upper: number };
  minPrice: number;
  maxPrice: number;
  /** Of the category that was tapped last. */
  Name?: string;
  isFilterApply: boolean;
  isFilterClear: boolean;
}

export interface ListedProducts {
  Products: (ProductOverview & { MinPrice: number; MaxPrice: number })[];
  SubCategories: ProductCategory[];
}
