import { Component } from '@angular/core';
import { company } from '../../../environments/company.ts';
import { InformationComponent } from '../information.component.ts';
import { LeadsToDirective } from '../leads-to.directive.ts';

@Component({
  selector: 'app-grievances',
  templateUrl: './grievances.page.html',
  imports: [InformationComponent, LeadsToDirective],
})
export class GrievancesPage {
  protected readonly company = company;
}
