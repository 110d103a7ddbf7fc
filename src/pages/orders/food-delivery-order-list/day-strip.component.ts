import { Component, ElementRef, afterRenderEffect, inject, input, output, viewChild } from '@angular/core';
import type { CalendarDay } from '../../../common/calendar-day.ts';
import { LabelnamePipe } from '../../../components/pipes/labelname.pipe.ts';
import { WeekdayPipe } from '../../../components/pipes/weekday.pipe.ts';
import { IconComponent } from '../../../components/widgets/icon/icon.component.ts';
import { firstShown, middleDay, shownDays, type StripDay } from './day-strip.ts';

/** So long after the last movement the strip stands still. */
const settledAfterMs = 120;

/** A row of days that scrolls sideways. The one in the middle is chosen, whether it was swiped there or tapped. */
@Component({
  selector: 'app-day-strip',
  template: `
    <button class="round" [attr.aria-label]="'name.previous' | labelname" (click)="turn(-shownDays)">
      <svg icon="chevron-back" flip-rtl></svg>
    </button>
    <div #strip class="days" (scroll)="moved()">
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
    <button class="round" [attr.aria-label]="'name.next' | labelname" (click)="turn(shownDays)">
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
  private settling?: ReturnType<typeof setTimeout>;
  private isPlaced = false;
  protected readonly shownDays = shownDays;

  constructor() {
    afterRenderEffect(() => this.moveTo(firstShown(this.days(), this.selected())));
  }

  /** Those who cannot swipe go on by a week, as far as there are days. */
  protected turn(days: number): void {
    const offered = this.days().filter(({ isEnabled }) => isEnabled);
    const at = offered.findIndex(({ day }) => `${day}` === `${this.selected()}`) + days;
    const next = offered[Math.max(0, Math.min(at, offered.length - 1))];
    if (next) this.chosen.emit(next.day);
  }

  protected moved(): void {
    clearTimeout(this.settling);
    this.settling = setTimeout(() => this.settle(), settledAfterMs);
  }

  private settle(): void {
    const width = this.dayWidth();
    if (!width) return; // another page lies over this one
    const first = Math.round(Math.abs(this.strip().nativeElement.scrollLeft) / width);
    const middle = middleDay(this.days(), first);
    if (middle && middle.day.valueOf() !== this.selected().valueOf()) this.chosen.emit(middle.day);
  }

  private moveTo(first: number): void {
    clearTimeout(this.settling); // where it stood no longer counts
    const direction = getComputedStyle(this.host).direction === 'rtl' ? -1 : 1;
    const left = direction * first * this.dayWidth();
    this.strip().nativeElement.scrollTo({ left, behavior: this.isPlaced ? 'smooth' : 'instant' });
    this.isPlaced = true;
  }

  private dayWidth(): number {
    return this.strip().nativeElement.clientWidth / shownDays;
  }
}
