/*
 * Lists the changed terms with their old and new texts, and shows nothing while there are none.
 * After rendering a list that isn't empty, it passes its element to the newest message, if there
 * is one, so that the message moves above it. The host element with the role "status" stays in the
 * page even when the list is empty, so screen readers already know the region when a change is
 * written into it.
 */
import { Component, ElementRef, afterRenderEffect, inject, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { arrowForward, informationCircle } from 'ionicons/icons';
import { messages } from '../../../utility/messages/messages.ts';
import { LabelnamePipe } from '../../pipes/labelname.pipe.ts';
import type { ChangedTerm } from './agreement.ts';

addIcons({ arrowForward, informationCircle });

/** Names what has changed while the page was open. It belongs into the page's footer, above the button that buys. */
@Component({
  selector: 'app-changed-terms',
  template: `
    @if (changes().length) {
      <div class="note">
        <ion-icon name="information-circle" aria-hidden="true" />
        <div>
          <b>{{ 'terms.changed' | labelname }}</b>
          <ul>
            @for (change of changes(); track change.label) {
              <li>
                {{ change.label | labelname }}:
                <s>
                  <bdi>{{ change.before }}</bdi>
                </s>
                &ngsp;
                @if (change.now) {
                  <ion-icon name="arrow-forward" [attr.aria-label]="'terms.now' | labelname" flip-rtl />
                  &ngsp;
                }
                <bdi>{{ change.now || ('terms.gone' | labelname) }}</bdi>
              </li>
            }
          </ul>
        </div>
      </div>
    }
  `,
  styles: `
    :host {
      display: block;
      max-width: 1240px;
      margin-inline: auto;
      padding-inline: var(--gutter);
      max-height: 40vh; /* in a low window, the button below has to stay on the screen */
      background: var(--paper);
      overflow-y: auto;
    }
    .note {
      margin-block: var(--s3);
    }
    li ion-icon {
      font-size: 0.875rem;
      vertical-align: -0.125rem;
    }
    ul {
      margin: 0;
      padding: 0;
      list-style: none;
    }
  `,
  imports: [IonIcon, LabelnamePipe],
  host: { role: 'status' },
})
export class ChangedTermsComponent {
  /**
   * Each label may occur only once, because the template tracks the entries by it. An empty `now`
   * drops the arrow and shows the label `terms.gone` instead of a new text.
   */
  readonly changes = input.required<readonly ChangedTerm[]>();

  constructor() {
    const element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    // Runs after rendering, when the note is in the document and has its height. It reads
    // `changes`, so it runs again whenever a new list arrives.
    afterRenderEffect(() => {
      if (this.changes().length) messages.newest?.moveAbove(element);
    });
  }
}
