import { Component } from '@angular/core';
import { KIT } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';

@Component({
  selector: 'app-pop-up-model',
  template: `
    <app-app-header titleText="popUpModel" [toShowTitle]="true" [backButton]="true" />
    <ion-content />
  `,
  imports: [KIT, SHARED],
})
export class PopUpModelPage {}
