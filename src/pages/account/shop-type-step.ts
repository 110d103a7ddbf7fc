import { Service, inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { CommonUtility } from '../../utility/common-utility.ts';
import { afterAddressChoice } from './sign-in/sign-in-rules.ts';

/** Leads from the address of somebody who has just signed in to a shop type, and on. */
@Service()
export class ShopTypeStep {
  private readonly common = inject(CommonUtility);
  private readonly navigation = inject(NavController);

  async follow(hasAddress: boolean): Promise<void> {
    switch (afterAddressChoice(hasAddress, this.common.stored('shopTypeListLength'))) {
      case 'initial screen':
        return this.common.redirectToInitialScreen();
      case 'only shop type':
        return this.setShopTypeData();
      case 'choose shop type':
        return void (await this.navigation.navigateRoot('/select-top-category', { state: { backButton: false } }));
    }
  }

  private setShopTypeData(): void {
    const [shopType] = this.common.stored('ShopTypeList') ?? [];
    this.common.keep('selectedTopCategory', shopType);
    this.common.keep('selectedTopCategoryName', shopType?.Name);
    this.common.redirectToInitialScreen();
  }
}
