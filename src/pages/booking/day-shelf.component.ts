/*
 * Draws a button for each day and repeats the chosen one as a badge in the heading. The parent
 * supplies the days and can bind `value` both ways: a click sets it, which marks the button, fills
 * the badge and informs the parent. Clicking the chosen day again doesn't clear it.
 */
import { Component, input, model } from '@angular/core';
import type { CalendarDay } from '../../common/calendar-day.ts';
import { LOOKS } from '../../components/looks/looks.ts';
import { DayPipe } from '../../components/pipes/day.pipe.ts';
import { LabelnamePipe } from '../../components/pipes/labelname.pipe.ts';
import { WeekdayPipe } from '../../components/pipes/weekday.pipe.ts';
import { ShelfHeadComponent } from '../../components/widgets/shelf-head/shelf-head.component.ts';

/** Shows days side by side, one of which can be chosen. Further buttons can be placed inside the element. */
@Component({
  selector: 'app-day-shelf',
  template: `
    <look-days />
    <app-shelf-head [shelf]="shelf" [hasSeeAll]="false">
      {{ heading() | labelname }}
      @if (value(); as day) {
        <span class="badge">
          <bdi>{{ day.toString() | day }}</bdi>
        </span>
      }
    </app-shelf-head>
    <div #shelf class="shelf dates">
      @for (day of days(); track day.valueOf()) {
        @let isChosen = day.valueOf() === value()?.valueOf();
        <button class="box" [class.active]="isChosen" [attr.aria-pressed]="isChosen" (click)="value.set(day)">
          {{ day | weekday }}
          <b>{{ day.day }}</b>
          {{ day.toString() | day: 'MMM' }}
        </button>
      }
      <ng-content />
    </div>
  `,
  styles: `
    :host {
      display: block;
      margin-bottom: var(--s2);
    }
    .shelf {
      margin-top: var(--s3);
    }
  `,
  imports: [DayPipe, LabelnamePipe, LOOKS, ShelfHeadComponent, WeekdayPipe],
})
export class DayShelfComponent {
  /** The label key of the heading. */
  readonly heading = input.required<string>();
  /**
   * Each day may occur only once, because the buttons are tracked by the day's value.
   */
  readonly days = input.required<readonly CalendarDay[]>();
  /**
   * Undefined while nothing is chosen. It is compared by value, so an equal day from another
   * object marks its button too. A day that isn't in `days` appears in the badge, but no button is
   * marked.
   */
  readonly value = model<CalendarDay>();
}
