/*
 * Shows a crescent spinner whose `aria-label`, looked up by the `labelname` pipe, gives screen
 * readers a text for the animation.
 */
import { Component } from '@angular/core';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { LabelnamePipe } from '../pipes/labelname.pipe.ts';

@Component({
  selector: 'app-button-spinner',
  template: `<ion-spinner name="crescent" [attr.aria-label]="'Common.Loading' | labelname" />`,
  imports: [IonSpinner, LabelnamePipe],
})
export class ButtonSpinnerComponent {}
