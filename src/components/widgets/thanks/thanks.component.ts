import { Component, ViewEncapsulation, inject } from '@angular/core';
import { ThemeService } from '../../../services/start/theme.service.ts';

/** Shown after something was bought or sent: a picture, and below it the heading, details and buttons of the page. */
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
  encapsulation: ViewEncapsulation.None, // the styles also apply to the content from the page
})
export class ThanksComponent {
  protected readonly picture = inject(ThemeService).GetImage('verified-bro');
}
