import { Component, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { arrowUp } from 'ionicons/icons';
import { prefersReducedMotion } from '../../../utility/pages/motion.ts';

addIcons({ arrowUp });

/** Shows how many entries of a list are loaded, as "20 / 45". A tap scrolls back to the top. */
@Component({
  selector: 'app-record-count',
  template: `
    <button class="pill dark" (click)="scrollTotop()">
      <ion-icon name="arrow-up" aria-hidden="true" />
      <span dir="ltr">&nbsp;{{ recordCount() }}&nbsp;/&nbsp;{{ totalRecordCount() }}</span>
    </button>
  `,
  styles: `
    :host {
      inset-block-end: calc(var(--s4) + var(--ion-safe-area-bottom, 0px));
      inset-inline: 0;
      width: fit-content;
      margin-inline: auto;
    }
  `,
  imports: [IonIcon],
})
export class RecordCountComponent {
  readonly totalRecordCount = input(0);
  readonly recordCount = input(0);
  readonly contentRefrence = input<{ scrollToTop(duration: number): unknown }>();

  protected scrollTotop(): void {
    this.contentRefrence()?.scrollToTop(prefersReducedMotion() ? 0 : 2000);
  }
}
