/*
 * Switches to the tiffin shop type and leaves the choice of screen to `redirectToInitialScreen`.
 */
import { inject } from '@angular/core';
import { ShopTypeEnum } from '../../common/enums.ts';
import { CommonUtility } from '../common-utility.ts';

export function mealPlansOpener(): () => void {
  const common = inject(CommonUtility);
  return () => {
    const shopType = common.stored('ShopTypeList')?.find(({ Id }) => Id === ShopTypeEnum.TiffinServices);
    // Without a stored list or a match nothing is kept, but the redirect still runs.
    if (shopType) common.keepShopType(shopType);
    common.redirectToInitialScreen();
  };
}
