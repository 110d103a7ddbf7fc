import { Component } from '@angular/core';
import { KIT } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';

@Component({
  selector: 'app-award-details',
  template: `
    <app-app-header titleText="awardDetails" [toShowTitle]="true" [backButton]="true" />
    <ion-content />
  `,
  imports: [KIT, SHARED],
})
export class AwardDetailsPage {}
