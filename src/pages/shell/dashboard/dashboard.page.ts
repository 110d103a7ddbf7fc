/*
 * Shows only a titled header with a back button; the content area below it is empty.
 */
import { Component } from '@angular/core';
import { IONIC } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';

@Component({
  selector: 'app-dashboard',
  template: `
    <app-app-header titleText="dashboard" [toShowTitle]="true" [backButton]="true" />
    <ion-content />
  `,
  imports: [IONIC, SHARED],
})
export class DashboardPage {}
