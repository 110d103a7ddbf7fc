import { Directive, inject, input } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { CommonUtility } from '../../utility/common-utility.ts';

/** A link inside a text that opens a page of the application. */
@Directive({ selector: 'a[leadsTo]', host: { '[attr.href]': 'leadsTo()', '(click)': 'go($event)' } })
export class LeadsToDirective {
  readonly leadsTo = input.required<string>();
  /** The key that tells the page which text to show, for a page with several texts. */
  readonly entry = input<string>();

  private readonly common = inject(CommonUtility);
  private readonly navigation = inject(NavController);

  protected go(event: Event): void {
    event.preventDefault();
    const PageKey = this.entry();
    const state = PageKey && { PageKey, PageName: this.common.getLanguageResoureString(PageKey) };
    void this.navigation.navigateForward(this.leadsTo(), state ? { state } : {});
  }
}
