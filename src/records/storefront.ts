import type { AttributeControlType } from '../utility/enums.ts';

export interface PictureModel {
  ImageUrl: string;
  FullSizeImageUrl: string;
}

export interface ProductPrice {
  Price: string;
  OldPrice: string | null;
  PercentageOff: number | string | null;
  PriceValue: number;
  FreeTrialPrice: string | number | null;
}

export interface ProductAttributeValue {
  Id: number;
  Name: string;
  IsPreSelected: boolean;
  PriceAdjustment: string | null;
  PriceAdjustmentValue: number;
  ColorSquaresRgb: string;
  ImageSquaresPictureModel: PictureModel | null;
}

export interface ProductAttribute {
  Id: number;
  ProductId: number;
  Name: string;
  AttributeControlType: AttributeControlType;
  Values: ProductAttributeValue[];
}

/** A product as lists, cards and the attribute modal show it. */
export interface ProductOverview {
  Id: number;
  Name: string;
  ShortDescription: string | null;
  FullDescription: string | null;
  ProductSubTypeId: number;
  DefaultPictureModel: PictureModel;
  ProductPrice: ProductPrice;
  AvailableForOrderNote: string;
  IsOutOfStock: boolean;
  Published: boolean;
  IsOrderEnabled: boolean;
  IsSubscriptionEnabled: boolean;
  DisableBuyButton: boolean;
  IsOpen: boolean;
  IsFavourite: boolean;
  ProductAttributes: ProductAttribute[];
  CartQuantity: number;
  shoppingCartItemId: number;
  VendorId: number;
  VendorClosedMessage: string;
  ShelfLife: number;
}
