import { Component } from '@angular/core';
import { LeadsToDirective } from '../leads-to.directive.ts';
import { LegalTextComponent } from '../legal-text.component.ts';

@Component({
  selector: 'app-cancelation-and-refund-policy',
  templateUrl: './cancelation-and-refund-policy.page.html',
  imports: [LeadsToDirective, LegalTextComponent],
})
export class CancelationAndRefundPolicyPage {}
