/*
 * Shows the privacy policy, whose text is in the HTML template.
 */
import { Component } from '@angular/core';
import { company } from '../../../environments/company.ts';
import { LeadsToDirective } from '../leads-to.directive.ts';
import { LegalTextComponent } from '../legal-text.component.ts';

@Component({
  selector: 'app-privacy-policy',
  templateUrl: './privacy-policy.page.html',
  imports: [LeadsToDirective, LegalTextComponent],
})
export class PrivacyPolicyPage {
  /**
   * A template can't reach imported constants, only members of its class.
   */
  protected readonly company = company;
}
