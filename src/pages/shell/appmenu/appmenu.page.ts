/*
 * Puts the shared menu component into a page with a heading, and asks for the menu whenever the
 * page is about to be shown.
 */
import { Component, inject } from '@angular/core';
import { IONIC } from '../../../components/kit.ts';
import { LabelnamePipe } from '../../../components/pipes/labelname.pipe.ts';
import { MemberMenu } from '../../../services/start/member-menu.service.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { MemberMenuComponent } from '../member-menu/member-menu.component.ts';

/** Shows the customer's menu in a tab of its own. */
@Component({
  selector: 'app-appmenu',
  template: `
    <ion-content>
      <main>
        <h1 class="unseen">{{ 'FoodDelivery.tabs.Account' | labelname }}</h1>
        <app-member-menu />
      </main>
    </ion-content>
  `,
  imports: [IONIC, LabelnamePipe, MemberMenuComponent],
})
export class AppmenuPage {
  private readonly common = inject(CommonUtility);
  private readonly menu = inject(MemberMenu);

  /**
   * Ionic keeps the page of a tab alive, so a constructor would run only once. This hook runs
   * again on each return to the tab.
   */
  ionViewWillEnter(): void {
    this.common.getDirectionToChangeClass();
    void this.menu.getMemberMenu();
  }
}
