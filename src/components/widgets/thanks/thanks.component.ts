import { Component, ViewEncapsulation, inject } from '@angular/core';
import { ThemeService } from '../../../services/start/theme.service.ts';

/**
 * Thanks for what was bought or sent: a picture, and below it what the page puts inside: a sentence as heading, what it was
 * and for when, and the buttons that lead on.
 */
@Component({
  selector: 'app-thanks',
  template: `
    <img class="picture" [src]="picture" width="590" height="369" alt="" />
    <ng-content />
  `,
  styles: `
    app-thanks {
      display: grid;
      gap: var(--s3);
      max-width: 420px;
      margin-inline: auto;

      > .picture {
        margin-bottom: var(--s1);
        aspect-ratio: 8 / 5;
      }
      > p {
        color: var(--ink-2);
      }
      > .row {
        flex-wrap: wrap;
      }
    }
  `,
  encapsulation: ViewEncapsulation.None, // for what the page puts inside
})
export class ThanksComponent {
  protected readonly picture = inject(ThemeService).GetImage('verified-bro');
}
