import { Component } from '@angular/core';
import { company } from '../../../environments/company.ts';
import { InformationComponent } from '../information.component.ts';

@Component({
  selector: 'app-corporate-plans',
  templateUrl: './corporate-plans.page.html',
  styles: `
    @media (min-width: 820px) {
      .numbered {
        grid-template-columns: repeat(4, minmax(0, 1fr));
      }
    }
  `,
  imports: [InformationComponent],
})
export class CorporatePlansPage {
  protected readonly company = company;
}
