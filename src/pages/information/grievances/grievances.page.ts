import { Component } from '@angular/core';
import { company } from '../../../environments/company.ts';
import { InformationComponent } from '../information.component.ts';

@Component({
  selector: 'app-grievances',
  templateUrl: './grievances.page.html',
  imports: [InformationComponent],
})
export class GrievancesPage {
  protected readonly company = company;
}
