import { Component } from '@angular/core';
import { company } from '../../../environments/company.ts';
import { InformationComponent } from '../information.component.ts';

@Component({
  selector: 'app-our-meal-and-plans',
  templateUrl: './our-meal-and-plans.page.html',
  imports: [InformationComponent],
})
export class OurMealAndPlansPage {
  protected readonly company = company;
}
