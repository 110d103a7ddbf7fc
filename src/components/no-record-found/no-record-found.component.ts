/*
 * Fills the place of an empty list with a picture, a text and whatever content the parent puts
 * inside.
 */
import { Component, inject, input } from '@angular/core';
import { AppVariables } from '../../utility/app-variables.ts';
import { CommonUtility } from '../../utility/common-utility.ts';

/** What an empty list shows. A button that leads on goes inside. */
@Component({
  selector: 'no-record-found',
  template: `
    <img class="picture" [src]="imagePath()" width="590" height="369" alt="" />
    <p>{{ text() }}</p>
    <ng-content />
  `,
  styles: `
    :host {
      display: block;
    }
  `,
  host: { class: 'empty' },
})
export class NoRecordFoundComponent {
  /**
   * The default is worked out once per instance. Only null or undefined `noRecordText` falls back
   * to the language resource; an empty text is kept.
   */
  readonly text = input(
    inject(AppVariables).noRecordText ?? inject(CommonUtility).getLanguageResoureString('app.common.norecord'),
  );
  readonly imagePath = input('../assets/no-record.gif');
}
