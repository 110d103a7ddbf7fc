import { Component } from '@angular/core';
import { IONIC } from '../../../components/kit.ts';

/** An empty page. Texts about meal plans can be added here later. */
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
  imports: [IONIC],
})
export class MealAndPlansPage {}
