/*
 * Takes a paged list and shows six grey rows during its first load. `app-list-end` gets the same
 * list and is there in both cases, during the first load and after it. The host has `display:
 * contents`, so it makes no box of its own, and its content is laid out as if it stood directly in
 * the parent.
 */
import { Component, input } from '@angular/core';
import { KIT } from '../../components/kit.ts';
import { SHARED } from '../../components/shared.ts';
import type { PagedList } from '../../utility/paged-list.ts';

/** Stands behind the entries of a ledger: how it goes on, and its shape while nothing is there. */
@Component({
  selector: 'app-ledger-end',
  template: `
    @if (list().isFirstLoad()) {
      <ol class="slip ledger" aria-busy="true">
        @for (entry of [1, 2, 3, 4, 5, 6]; track entry) {
          <li>
            <ion-skeleton-text animated="true" style="width: 170px; height: 14px" />
            <ion-skeleton-text animated="true" style="width: 64px; height: 14px" />
            <ion-skeleton-text animated="true" style="width: 120px; height: 12px" />
            <ion-skeleton-text animated="true" style="width: 26px; height: 12px" />
          </li>
        }
      </ol>
    }
    <app-list-end [list]="list()"><ng-template /></app-list-end>
  `,
  styles: `
    :host {
      display: contents;
    }
  `,
  imports: [KIT, SHARED],
})
export class LedgerEndComponent {
  /**
   * Typed with `unknown` because this component reads whether the first load is running, but none
   * of the entries.
   */
  readonly list = input.required<PagedList<unknown, unknown>>();
}
