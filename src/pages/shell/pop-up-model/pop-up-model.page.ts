/*
 * Shows a header with a title and a back button above an empty content area, without any logic.
 */
import { Component } from '@angular/core';
import { IONIC } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';

@Component({
  selector: 'app-pop-up-model',
  template: `
    <app-app-header titleText="popUpModel" [toShowTitle]="true" [backButton]="true" />
    <ion-content />
  `,
  imports: [IONIC, SHARED],
})
export class PopUpModelPage {}
