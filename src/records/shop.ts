import type { ShoppingCartItem } from './food-order.ts';
import type { FieldsToFill } from './fields-to-fill.ts';
import type { PictureModel, ProductAttribute, ProductCategory, ProductOverview, ProductPrice } from './storefront.ts';

export interface BannerAdvertisement {
  PictureUrl: string;
}

export interface Manufacturer {
  Id: number;
  Name: string;
  PictureModel: PictureModel | null;
}

/** The request for a page of a product list. Only `PageNumber` matters; the first page is 0. */
export interface ProductPaging {
  PageNumber: number;
  FirstItem: number;
  PageSize: number;
  TotalItems: number;
  TotalPages: number;
  HasNextPage: boolean;
  HasPreviousPage: boolean;
}

export interface ProductDetailsModel {
  Id: number;
  Name: string;
  /** The last part of the URL that customers share. */
  SeName: string;
  /** Null if the product can't be shared. */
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
  /** The path is relative to the site's URL. */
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

/** A product that is shown below the details of another one, for example as a related product. */
export interface SuggestedProduct {
  Id: number;
  Name: string;
  DefaultPictureModel: PictureModel | null;
  ProductPrice: Pick<ProductPrice, 'Price'> | null;
  /** 0 if the product is out of stock. (The name says the opposite.) */
  IsProductOut?: number | string | boolean;
  productDetailsVM?: { ProductAttributes: ProductAttribute[] } | null;
}

export const suggestedFieldsToFill: FieldsToFill<SuggestedProduct> = {
  'productDetailsVM?': { ProductAttributes: [{ Values: [] }] },
};

export interface FoundProduct {
  Id: number;
  Name: string;
}

export interface GoodsOptionChoice {
  ProductAttributeSelectedValues: [
    { CustomerEnterQuantity: '1'; ProductAttributeSelectedValueId: number; ProductId: number },
  ];
  ProductId: number;
  UpdatedShoppingCartItemId: number;
  ProductAttributeMappingId: number;
}

export interface ProductReview {
  CustomerName: string;
  WrittenOnStr: string;
  /** Whole stars or halves. */
  Rating: number;
  ReviewText: string | null;
  /** Set by the page: whether a long text is shown in full. */
  show?: boolean;
}

export interface ProductReviews {
  ProductName: string;
  Items: ProductReview[];
}

export interface ProductRecommendation {
  FriendEmail: string;
  PersonalMessage: string | null;
  ProductId: number;
  ProductName: '';
  YourEmailAddress: string;
}

/** An entry of the wishlist that is stored on the device. Older entries have the product's id in `productId`. */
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

export interface CategoryListReply {
  CommonSettings: { ShowProductCategoriesWithProductsOnHomepage: boolean } | null;
  CategoryModel: ProductCategory[];
}

export interface PriceFilter {
  /** The lowest and highest price, as "100-500". */
  PriceRangeFilter: string;
}

/** The filter of a product list. The customer changes it in a modal. */
export interface ProductFilterModel {
  /** The category, as a record or as its id; an empty record if there is none. */
  category: ProductCategory | number | string | Record<string, never>;
  subCategory: string;
  priceRange: { lower: number; upper: number };
  minPrice: number;
  maxPrice: number;
  /** The category's name. It is only set if the customer has chosen the category in the modal. */
  Name?: string;
  isFilterApply: boolean;
  isFilterClear: boolean;
}

export interface ListedProducts {
  Products: (ProductOverview & { MinPrice: number; MaxPrice: number })[];
  SubCategories: ProductCategory[];
}
