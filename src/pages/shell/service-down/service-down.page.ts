/*
 * Tells the customer that the service is closed, by passing a message and an end time from
 * AppVariables to the shared closed view.
 */
import { Component, computed, inject } from '@angular/core';
import { Platform } from '@ionic/angular/platform';
import { AppVariables } from '../../../utility/app-variables.ts';
import { ClosedComponent } from '../closed.component.ts';

@Component({
  selector: 'app-service-down',
  template: '<app-closed [heading]="message()" [closedUntil]="values.CustomerAppAndroidServiceUpDateTime" />',
  imports: [ClosedComponent],
})
export class ServiceDownPage {
  private readonly platform = inject(Platform);
  protected readonly values = inject(AppVariables);
  /**
   * Each platform has its own message. Whatever isn't iOS, a browser included, gets the Android
   * one.
   */
  protected readonly message = computed(() =>
    this.platform.is('ios')
      ? this.values.CustomerAppAppleServiceDownMessage
      : this.values.CustomerAppAndroidServiceDownMessage,
  );
}
