/*
 * Builds the message, subject and address for sharing a product, and lets the customer pick the
 * app in an action sheet. Each entry passes the same content to its own method of CommonUtility,
 * which runs only when that entry is chosen.
 */
import { Injectable, inject } from '@angular/core';
import type { ProductDetailsModel } from '../../../records/shop.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { Dialogs } from '../../../utility/messages/dialogs.ts';

@Injectable()
export class ProductSharing {
  private readonly common = inject(CommonUtility);
  private readonly dialogs = inject(Dialogs);
  private readonly values = inject(AppVariables);

  async presentActionSheetForShareProduct({ Name, SeName }: ProductDetailsModel): Promise<void> {
    const { common } = this;
    const label = (key: string) => common.getLanguageResoureString(key);
    // One slash at the end of the base address is removed, because the template adds its own
    // before SeName. The address is thus the same whether or not the configured base ends with a
    // slash.
    const content = {
      message: `${label('Hey check this product')} \n`,
      subject: Name,
      url: `${this.values.getBaseUrl().replace(/\/$/, '')}/${SeName}`,
    };
    await this.dialogs.chooseAction(
      [
        { text: label('app.product.share.via.whatsapp'), run: () => common.shareviaWhatsapp(content) },
        { text: label('app.product.share.via.facebook'), run: () => common.shareviaFacebook(content) },
        { text: label('app.product.share.via.instagram'), run: () => common.shareviaInstagram(content) },
        { text: label('app.product.share.via.twitter'), run: () => common.shareviaTwitter(content) },
      ],
      { header: label('app.product.share.heading'), cancel: label('Common.Cancel') },
    );
  }
}
