import { Component, computed, inject, input, output } from '@angular/core';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { LabelnamePipe } from '../../pipes/labelname.pipe.ts';
import { NoRecordFoundComponent } from '../no-record-found/no-record-found.component.ts';

/** Shown in place of content that could not be loaded, with the reason and a button to try again. */
@Component({
  selector: 'app-failed',
  template: `
    <no-record-found imagePath="../assets/servicedown.gif" [text]="'load.failed' | labelname" [hint]="reason()">
      <button class="pill soft" (click)="retry.emit()">{{ 'Connection.Retry' | labelname }}</button>
    </no-record-found>
  `,
  imports: [LabelnamePipe, NoRecordFoundComponent],
  host: { role: 'status' },
})
export class FailedComponent {
  /** The value that was thrown. The component finds the text for it. */
  readonly failure = input<unknown>();
  readonly retry = output();

  private readonly common = inject(CommonUtility);
  protected readonly reason = computed(() => this.common.failureText(this.failure()));
}
