import { Component } from '@angular/core';
import { KIT } from '../../../components/kit.ts';

/** An empty page, for later texts about meals. */
@Component({
  selector: 'app-meal-and-plans',
  template: `
    <ion-header>
      <ion-toolbar>
        <ion-title><h1 lang="en">meal-and-plans</h1></ion-title>
      </ion-toolbar>
    </ion-header>
    <ion-content><main></main></ion-content>
  `,
  imports: [KIT],
})
export class MealAndPlansPage {}
