import type { ShoppingCartItem } from './food-order.ts';
import type { PictureModel, ProductCategory, ProductOverview, ProductPrice } from './storefront.ts';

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

export interface ProductDetailsModel {
  Id: number;
  Name: string;
  FullDescription: string | null;
  DefaultPictureModel: PictureModel | null;
  ProductPrice: ProductPrice;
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

export interface ProductReviews {
  ProductName: string;
  Items: { Title: string; ReviewText: string; Rating: number }[];
}

export interface ProductByMail {
  FriendEmail: string;
  PersonalMessage: string;
  ProductId: number;
  ProductName: '';
  YourEmailAddress: string;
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

export interface ProductFilterModel {
  /** As "100-500". */
  PriceRangeFilter: string;
}

export interface ListedProducts {
  Products: (ProductOverview & { MinPrice: number; MaxPrice: number })[];
  SubCategories: ProductCategory[];
}
