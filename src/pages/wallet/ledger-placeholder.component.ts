/*
 * Shows six grey rows in the shape of a ledger. It has no inputs or state, so the parent decides
 * when it appears. `LedgerEndComponent` draws the same rows, so a change to their shape belongs in
 * both.
 */
import { Component } from '@angular/core';
import { IONIC } from '../../components/kit.ts';

@Component({
  selector: 'app-ledger-placeholder',
  template: `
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
  `,
  imports: [IONIC],
})
export class LedgerPlaceholderComponent {}
