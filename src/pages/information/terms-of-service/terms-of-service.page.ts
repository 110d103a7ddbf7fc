/*
 * Shows the terms of service, whose text is in the HTML template.
 */
import { Component } from '@angular/core';
import { company } from '../../../environments/company.ts';
import { LeadsToDirective } from '../leads-to.directive.ts';
import { LegalTextComponent } from '../legal-text.component.ts';

@Component({
  selector: 'app-terms-of-service',
  templateUrl: './terms-of-service.page.html',
  imports: [LeadsToDirective, LegalTextComponent],
})
export class TermsOfServicePage {
  /**
   * This field makes the imported constant reachable from the template.
   */
  protected readonly company = company;
}
