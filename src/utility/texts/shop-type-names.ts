import { ShopTypeEnum } from '../../common/enums.ts';

/** The keys of the labels that name a vendor's shop type. */
export const shopTypeNames: Partial<Record<number, string>> = {
  [ShopTypeEnum.Restaurant]: 'food.delivery.restaurants',
  [ShopTypeEnum.Supermarket]: 'food.delivery.supermarketgrocery',
  [ShopTypeEnum.Pharmacy]: 'food.delivery.pharmacy',
  [ShopTypeEnum.FlowersGifts]: 'food.delivery.flowers',
  [ShopTypeEnum.Electronics]: 'food.delivery.electronics',
  [ShopTypeEnum.Services]: 'food.delivery.services',
};
