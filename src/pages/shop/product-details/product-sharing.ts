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
    const content = {
      message: `${label('Hey check this product')} \n`,
      subject: Name,
      url: `${this.values.getBaseUrl().replace(/\/$/, '')}/${SeName}`,
    };
    const share = await this.dialogs.choose(
      [
        { text: label('app.product.share.via.whatsapp'), data: common.shareviaWhatsapp },
        { text: label('app.product.share.via.facebook'), data: common.shareviaFacebook },
        { text: label('app.product.share.via.instagram'), data: common.shareviaInstagram },
        { text: label('app.product.share.via.twitter'), data: common.shareviaTwitter },
      ],
      { header: label('app.product.share.heading'), cancel: label('Common.Cancel') },
    );
    share?.(content);
  }
}
