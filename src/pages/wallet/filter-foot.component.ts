/*
 * Shows the foot of a filter, with one button to send the form and one to clear it. The parent
 * hands in its form directive, which goes to `app-send`. A click on the other button just emits
 * `cleared`, so the parent has to do the clearing.
 */
import { Component, input, output } from '@angular/core';
import type { FormDirective } from '../../components/form/form.directive.ts';
import { IONIC } from '../../components/kit.ts';
import { SHARED } from '../../components/shared.ts';

@Component({
  selector: 'app-filter-foot',
  template: `
    <ion-footer>
      <ion-toolbar class="pay">
        <app-send label="admin.commom.applysim" [targetForm]="filterForm()" />
        <ion-button slot="end" fill="outline" (click)="cleared.emit()">
          {{ 'app.filter.clear' | labelname }}
        </ion-button>
      </ion-toolbar>
    </ion-footer>
  `,
  styles: `
    ion-button {
      min-width: 0;
      margin-inline-start: var(--s3);
    }
  `,
  imports: [IONIC, SHARED],
})
export class FilterFootComponent {
  readonly filterForm = input.required<FormDirective>();
  readonly cleared = output<void>();
}
