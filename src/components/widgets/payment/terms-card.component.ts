/*
 * Shows a note about the terms of service with a link to them. The click is handled inside the
 * app, and the href keeps the element a real link.
 */
import { Component, inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { LabelnamePipe } from '../../pipes/labelname.pipe.ts';

@Component({
  selector: 'app-terms-card',
  template: `
    <h2>{{ 'admin.vendors.fields.termsofservice' | labelname }}</h2>
    <p>
      <small>{{ 'terms.serice.note.checkout' | labelname }}</small>
    </p>
    <a class="link" href="/terms-of-service" (click)="termServiceUrl($event)">
      {{ 'view.termsofservice' | labelname }}
    </a>
  `,
  imports: [LabelnamePipe],
  host: { class: 'panel' },
})
export class TermsCardComponent {
  private readonly common = inject(CommonUtility);
  private readonly navigation = inject(NavController);

  protected termServiceUrl(event: Event): void {
    // Otherwise the browser would follow the href and leave the current page, along with the state
    // of the checkout.
    event.preventDefault();
    const PageName = this.common.getLanguageResoureString('admin.vendors.fields.termsofservice');
    // Travels with the navigation instead of the address, so the target page receives its key and
    // translated title from here.
    const state = { PageKey: 'appmenu.termsconditions', PageName, showBack: true };
    void this.navigation.navigateForward('/about-terms-privacy', { state });
  }
}
