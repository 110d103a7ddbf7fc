import { Component } from '@angular/core';
import { LegalTextComponent } from '../legal-text.component.ts';

@Component({
  selector: 'app-cancelation-and-refund-policy',
  templateUrl: './cancelation-and-refund-policy.page.html',
  imports: [LegalTextComponent],
})
export class CancelationAndRefundPolicyPage {}
