import { Component, ElementRef, afterRenderEffect, inject, input, output, viewChild } from '@angular/core';
import type { CalendarDay } from '../../../common/calendar-day.ts';
import { LabelnamePipe } from '../../../components/pipes/labelname.pipe.ts';
import { WeekdayPipe } from '../../../components/pipes/weekday.pipe.ts';
import { IconComponent } from '../../../components/widgets/icon/icon.component.ts';
import { firstVisibleIndex, middleDay, visibleDayCount, type StripDay } from './day-strip.ts';

/** If the strip hasn't moved for this time, the customer has finished scrolling. */
const scrollEndDelayMs = 120;

/**
 * A row of days that scrolls sideways. The day in the middle is the chosen one. Customers choose another day by
 * scrolling it to the middle or by tapping it.
 */
@Component({
  selector: 'app-day-strip',
  template: `
    <button class="round" [attr.aria-label]="'name.previous' | labelname" (click)="moveBy(-visibleDayCount)">
      <svg icon="chevron-back" flip-rtl></svg>
    </button>
    <div #strip class="days" (scroll)="onScroll()">
      @for (entry of days(); track $index) {
        <button
          class="day"
          [class.active]="entry.day.valueOf() === selected().valueOf()"
          [attr.aria-pressed]="entry.day.valueOf() === selected().valueOf()"
          [disabled]="!entry.isEnabled"
          (click)="chosen.emit(entry.day)"
        >
          {{ entry.day | weekday }}
          <b>{{ entry.day.toString().slice(-2) }}</b>
        </button>
      }
    </div>
    <button class="round" [attr.aria-label]="'name.next' | labelname" (click)="moveBy(visibleDayCount)">
      <svg icon="chevron-forward" flip-rtl></svg>
    </button>
  `,
  styleUrl: './day-strip.component.css',
  imports: [IconComponent, LabelnamePipe, WeekdayPipe],
})
export class DayStripComponent {
  readonly days = input.required<readonly StripDay[]>();
  readonly selected = input.required<CalendarDay>();
  readonly chosen = output<CalendarDay>();

  private readonly strip = viewChild.required<ElementRef<HTMLElement>>('strip');
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private scrollEndTimer?: ReturnType<typeof setTimeout>;
  private hasScrolled = false;
  protected readonly visibleDayCount = visibleDayCount;

  constructor() {
    afterRenderEffect(() => this.scrollToIndex(firstVisibleIndex(this.days(), this.selected())));
  }

  /** Chooses a later day, or an earlier one if `days` is negative, but never a disabled day. */
  protected moveBy(days: number): void {
    const enabledDays = this.days().filter(({ isEnabled }) => isEnabled);
    const nextIndex = enabledDays.findIndex(({ day }) => `${day}` === `${this.selected()}`) + days;
    const next = enabledDays[Math.max(0, Math.min(nextIndex, enabledDays.length - 1))];
    if (next) this.chosen.emit(next.day);
  }

  protected onScroll(): void {
    clearTimeout(this.scrollEndTimer);
    this.scrollEndTimer = setTimeout(() => this.chooseMiddleDay(), scrollEndDelayMs);
  }

  private chooseMiddleDay(): void {
    const width = this.dayWidth();
    if (!width) return; // the strip is hidden by another page
    const firstVisible = Math.round(Math.abs(this.strip().nativeElement.scrollLeft) / width);
    const middle = middleDay(this.days(), firstVisible);
    if (middle && middle.day.valueOf() !== this.selected().valueOf()) this.chosen.emit(middle.day);
  }

  private scrollToIndex(firstVisible: number): void {
    clearTimeout(this.scrollEndTimer); // otherwise earlier scrolling could still choose another day
    const direction = getComputedStyle(this.host).direction === 'rtl' ? -1 : 1;
    const left = direction * firstVisible * this.dayWidth();
    this.strip().nativeElement.scrollTo({ left, behavior: this.hasScrolled ? 'smooth' : 'instant' });
    this.hasScrolled = true;
  }

  private dayWidth(): number {
    return this.strip().nativeElement.clientWidth / visibleDayCount;
  }
}
