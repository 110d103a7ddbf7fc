import { Component, inject, input, model } from '@angular/core';
import { LOOKS } from '../../components/looks/looks.ts';
import { WeekdayPipe } from '../../components/pipes/weekday.pipe.ts';
import { AppLanguageValues } from '../../utility/app-language-values.ts';
import type { CalendarDay } from '../../utility/calendar-day.ts';

/** Days side by side, one of which can be chosen. What else there is to tap stands inside. */
@Component({
  selector: 'app-day-shelf',
  template: `
    <look-days />
    <div class="shelf dates">
      @for (day of days(); track day.valueOf()) {
        @let isChosen = day.valueOf() === value()?.valueOf();
        <button class="box" [class.active]="isChosen" [attr.aria-pressed]="isChosen" (click)="value.set(day)">
          {{ day | weekday }}
          <b>{{ day.day }}</b>
          {{ month(day) }}
        </button>
      }
      <ng-content />
    </div>
  `,
  styles: `
    :host {
      display: block;
      margin-block: var(--s3) var(--s2);
    }
  `,
  imports: [LOOKS, WeekdayPipe],
})
export class DayShelfComponent {
  readonly days = input.required<readonly CalendarDay[]>();
  readonly value = model<CalendarDay>();
  private readonly labels = inject(AppLanguageValues);

  protected month(day: CalendarDay): string {
    return day.toDate().toLocaleDateString(this.labels.tag, { month: 'short' });
  }
}
