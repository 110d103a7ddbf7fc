import { Directive, inject, input } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { CommonUtility } from '../../utility/common-utility.ts';

/** A way that a text names, there to tap. */
@Directive({ selector: 'a[leadsTo]', host: { '[attr.href]': 'leadsTo()', '(click)': 'go($event)' } })
export class LeadsToDirective {
  /** A path of the application. */
  readonly leadsTo = input.required<string>();
  /** The key of the menu's entry, where a page shows several things. */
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
