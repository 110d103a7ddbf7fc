import { Component } from '@angular/core';
import { company } from '../../../environments/company.ts';
import { InformationComponent } from '../information.component.ts';

@Component({
  selector: 'app-career',
  templateUrl: './career.page.html',
  imports: [InformationComponent],
})
export class CareerPage {
  protected readonly company = company;
}
