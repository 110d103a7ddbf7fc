import { Component, input, model } from '@angular/core';
import { LOOKS } from '../../components/looks/looks.ts';
import { DatetimePipe } from '../../components/pipes/datetime.pipe.ts';
import { WeekdayPipe } from '../../components/pipes/weekday.pipe.ts';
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
          {{ day.toDate() | datetime: 'MMM' }}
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
  imports: [DatetimePipe, LOOKS, WeekdayPipe],
})
export class DayShelfComponent {
  readonly days = input.required<readonly CalendarDay[]>();
  readonly value = model<CalendarDay>();
}
