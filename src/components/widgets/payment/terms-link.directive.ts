import { Directive, inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { CommonUtility } from '../../../utility/common-utility.ts';

@Directive({ selector: 'button[appTermsLink]', host: { '(click)': 'viewTerms()' } })
export class TermsLinkDirective {
  private readonly common = inject(CommonUtility);
  private readonly navigation = inject(NavController);

  protected viewTerms(): void {
    const PageKey = 'appmenu.termsconditions';
    const state = { PageKey, PageName: this.common.getLanguageResoureString(PageKey), showBack: true };
    void this.navigation.navigateForward('/about-terms-privacy', { state });
  }
}
