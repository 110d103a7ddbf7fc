import type { ShoppingCartItem } from './food-order.ts';
import type { PictureModel, ProductPrice } from './storefront.ts';

export interface BannerAdvertisement {
  PictureUrl: string;
}

export interface Manufacturer {
  Id: number;
  Name: string;
  PictureModel: PictureModel;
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
  DefaultPictureModel: PictureModel;
  ProductPrice: ProductPrice;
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
