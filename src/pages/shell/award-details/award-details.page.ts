/*
 * Shows a header with a title and a back button above an empty content area, and loads no data.
 */
import { Component } from '@angular/core';
import { IONIC } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';

@Component({
  selector: 'app-award-details',
  template: `
    <app-app-header titleText="awardDetails" [toShowTitle]="true" [backButton]="true" />
    <ion-content />
  `,
  imports: [IONIC, SHARED],
})
export class AwardDetailsPage {}
