import { Component, inject, input } from '@angular/core';
import { IONIC } from '../../components/kit.ts';
import { SHARED } from '../../components/shared.ts';
import { CommonUtility } from '../../utility/common-utility.ts';

/** The frame of all information pages: header, footer and styles. Their texts exist in English only. */
@Component({
  selector: 'app-information',
  template: `
    <app-app-header [titleText]="titleText()" [toShowTitle]="true" [backButton]="true" />
    <ion-content>
      <look-reading />
      <div lang="en" dir="ltr"><ng-content /></div>
      @if (!commonService.isPlatformCordova()) {
        <app-footer />
      }
    </ion-content>
  `,
  styles: `
    :host {
      display: contents;
    }
  `,
  imports: [IONIC, SHARED],
})
export class InformationComponent {
  readonly titleText = input.required<string>();
  protected readonly commonService = inject(CommonUtility);
}
