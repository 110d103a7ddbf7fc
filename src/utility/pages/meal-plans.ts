import { inject } from '@angular/core';
import { ShopTypeEnum } from '../../common/enums.ts';
import { CommonUtility } from '../common-utility.ts';

/** Returns a function that chooses the shop type of meal plans, if there is one, and opens the first screen. */
export function mealPlansOpener(): () => void {
  const common = inject(CommonUtility);
  return () => {
    const shopType = common.stored('ShopTypeList')?.find(({ Id }) => Id === ShopTypeEnum.TiffinServices);
    if (shopType) common.keepShopType(shopType);
    common.redirectToInitialScreen();
  };
}
