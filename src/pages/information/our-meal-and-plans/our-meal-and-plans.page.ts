/*
 * Gives an information page the company's data and a way to open the meal plans.
 */
import { Component } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { company } from '../../../environments/company.ts';
import { mealPlansOpener } from '../../../utility/pages/meal-plans.ts';
import { InformationComponent } from '../information.component.ts';

@Component({
  selector: 'app-our-meal-and-plans',
  templateUrl: './our-meal-and-plans.page.html',
  imports: [InformationComponent, IonButton],
})
export class OurMealAndPlansPage {
  protected readonly company = company;
  /**
   * `mealPlansOpener()` runs once for each page instance; the field keeps what it returns.
   */
  protected readonly openMealPlans = mealPlansOpener();
}
