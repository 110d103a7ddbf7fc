import { Component } from '@angular/core';
import { LegalTextComponent } from '../legal-text.component.ts';

@Component({
  selector: 'app-cookies-policy',
  templateUrl: './cookies-policy.page.html',
  imports: [LegalTextComponent],
})
export class CookiesPolicyPage {}
