/*
 * Shows ClosedComponent with the NoAccess text as its heading; closedUntil isn't passed, so it
 * keeps its empty default.
 */
import { Component, inject } from '@angular/core';
import { AppVariables } from '../../../utility/app-variables.ts';
import { ClosedComponent } from '../closed.component.ts';

@Component({
  selector: 'app-no-access',
  template: '<app-closed [heading]="values.NoAccess" />',
  imports: [ClosedComponent],
})
export class NoAccessPage {
  protected readonly values = inject(AppVariables);
}
