/*
 * Lists the given delivery dates in a page with a close button. The dates arrive as strings in the
 * order in which they are shown; `fullDate` turns them into text one by one, using the language
 * tag from the labels. The component neither sorts them nor removes duplicates.
 */
import { Component, inject, input } from '@angular/core';
import { IONIC } from '../../components/kit.ts';
import { SHARED } from '../../components/shared.ts';
import { pageCloser } from '../../utility/pages/page-closer.ts';
import { AppLanguageValues } from '../../utility/texts/app-language-values.ts';
import { Today } from '../../utility/texts/today.ts';

@Component({
  selector: 'app-delivery-dates',
  template: `
    <ion-content>
      <main class="page">
        <div class="row">
          <h2>{{ 'admin.configuration.shipping.deliverydates' | labelname | titlecase }}</h2>
          <button class="tool end" [attr.aria-label]="'close' | labelname" (click)="close()">
            <svg icon="close"></svg>
          </button>
        </div>
        <ol>
          @for (date of dates(); track $index) {
            <li>{{ fullDate(date) }}</li>
          }
        </ol>
      </main>
    </ion-content>
  `,
  styles: `
    h2 {
      margin-block: var(--s3);
    }
    ol {
      margin: 0;
      padding: 0;
      list-style: none;
    }
    li {
      padding-block: var(--s3);
    }
    li + li {
      border-top: 1px solid var(--line);
    }
  `,
  imports: [IONIC, SHARED],
})
export class DeliveryDatesComponent {
  /**
   * Rows are tracked by index, so the same date may occur twice.
   */
  readonly dates = input.required<readonly string[]>();
  /**
   * `pageCloser` returns the function that the close button calls.
   */
  protected readonly close = pageCloser();
  private readonly labels = inject(AppLanguageValues);
  private readonly today = inject(Today);

  /** Formats a date in the chosen language, for example as "Monday, January 4, 2027". */
  protected fullDate(date: string): string {
    // If `dayOf` finds no day in the string, the string is shown as it came, so its row is never
    // blank for that reason.
    return this.today.dayOf(date)?.format(this.labels.tag, { dateStyle: 'full' }) ?? date;
  }
}
