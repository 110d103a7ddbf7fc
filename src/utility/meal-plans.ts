import { inject } from '@angular/core';
import { CommonUtility } from './common-utility.ts';
import { ShopTypeEnum } from './enums.ts';

/** Opens the first screen as those who look for a meal plan have it. */
export function mealPlans(): () => void {
  const common = inject(CommonUtility);
  return () => {
    const shopType = common.stored('ShopTypeList')?.find(({ Id }) => Id === ShopTypeEnum.TiffinServices);
    if (shopType) common.keepShopType(shopType);
    common.redirectToInitialScreen();
  };
}
