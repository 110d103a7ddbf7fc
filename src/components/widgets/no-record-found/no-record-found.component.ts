import { Component, computed, inject, input } from '@angular/core';
import { AppVariables } from '../../../utility/app-variables.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';

/** Shown where there is nothing to list: a picture, a heading and a hint. A button can be put inside. */
@Component({
  selector: 'no-record-found',
  template: `
    <img class="picture" [src]="imagePath() || '../assets/no-record.gif'" width="590" height="369" alt="" />
    <h2>{{ text() || defaultHeading() }}</h2>
    <p>{{ hint() }}</p>
    <ng-content />
  `,
  host: { class: 'empty' },
})
export class NoRecordFoundComponent {
  readonly text = input(''); // the heading
  readonly hint = input('');
  readonly imagePath = input('');

  private readonly common = inject(CommonUtility);
  private readonly values = inject(AppVariables);
  protected readonly defaultHeading = computed(
    () => this.values.noRecordText ?? this.common.getLanguageResoureString('app.common.norecord'),
  );
}
