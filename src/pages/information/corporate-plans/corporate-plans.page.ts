import { Component } from '@angular/core';
import { company } from '../../../environments/company.ts';
import { InformationComponent } from '../information.component.ts';

@Component({
  selector: 'app-corporate-plans',
  templateUrl: './corporate-plans.page.html',
  imports: [InformationComponent],
})
export class CorporatePlansPage {
  protected readonly company = company;
}
