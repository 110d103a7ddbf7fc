import { Directive, inject, input } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { CommonUtility } from '../../utility/common-utility.ts';

/** A link that opens a page of the application: `<a leadsTo="/tickets-list">`. */
@Directive({ selector: 'a[leadsTo]', host: { '[attr.href]': 'leadsTo()', '(click)': 'openPage($event)' } })
export class LeadsToDirective {
  readonly leadsTo = input.required<string>();
  /** For a page that shows one of several texts: the label key that identifies the text. */
  readonly textKey = input<string>();

  private readonly common = inject(CommonUtility);
  private readonly navigation = inject(NavController);

  protected openPage(event: Event): void {
    event.preventDefault();
    const PageKey = this.textKey();
    const state = PageKey && { PageKey, PageName: this.common.getLanguageResoureString(PageKey) };
    void this.navigation.navigateForward(this.leadsTo(), state ? { state } : {});
  }
}
