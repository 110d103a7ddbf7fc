import { Service, inject } from '@angular/core';
import { CommonUtility } from '../../utility/common-utility.ts';
import { Stack } from '../../utility/pages/stack.ts';
import { afterAddressChoice } from './sign-in/sign-in-rules.ts';

/**
 * The step after signing in and choosing an address: the customer chooses a shop type, if there are several, and then
 * the initial screen opens. Going back from there doesn't open the sign-in page again.
 */
@Service()
export class ShopTypeStep {
  private readonly common = inject(CommonUtility);
  private readonly stack = inject(Stack);

  async openNextPage(hasAddress: boolean): Promise<void> {
    switch (afterAddressChoice(hasAddress, this.common.stored('shopTypeListLength'))) {
      case 'initial screen':
        return this.common.redirectToInitialScreen(true);
      case 'only shop type':
        return this.setShopTypeData();
      case 'choose shop type':
        return this.stack.replacePage('/select-top-category', { backButton: false });
    }
  }

  private setShopTypeData(): void {
    const [shopType] = this.common.stored('ShopTypeList') ?? [];
    if (shopType) this.common.keepShopType(shopType);
    this.common.redirectToInitialScreen(true);
  }
}
