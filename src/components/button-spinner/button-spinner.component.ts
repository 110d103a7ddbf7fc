import { Component } from '@angular/core';
import { IonSpinner } from '@ionic/angular/ion-spinner';

@Component({
  selector: 'app-button-spinner',
  template: '<ion-spinner name="crescent" />',
  imports: [IonSpinner],
})
export class ButtonSpinnerComponent {}
