/*
 * Shows banners on a horizontally scrolling shelf with a row of dots below. A timer scrolls the
 * shelf onwards, and the scroll event, whether caused by the timer or by hand, updates the current
 * index. That index marks the dot and also determines where the timer scrolls next, so both ways
 * of moving stay in step.
 */
import { Component, input, output, signal, viewChild, type ElementRef, type OnDestroy } from '@angular/core';
import { LabelnamePipe } from '../../../components/pipes/labelname.pipe.ts';
import type { HomepageBanner } from '../../../records/storefront.ts';

/** Long enough to read a headline and the line below it. */
const rest = 5000;

/** The banners pass by themselves, unless somebody is busy with one or wants less motion. */
@Component({
  selector: 'app-banners',
  template: `
    <div #shelf class="shelf" (scroll)="follow()">
      @for (banner of banners(); track banner.BannerUrl; let at = $index) {
        <button [attr.aria-label]="('name.offer' | labelname) + ' ' + (at + 1)" (click)="opened.emit(banner)">
          <img
            class="picture"
            [src]="banner.BannerUrl"
            width="1080"
            height="480"
            alt=""
            [attr.loading]="at ? 'lazy' : null"
          />
        </button>
      }
    </div>
    <div class="dots">
      @for (banner of banners(); track banner.BannerUrl; let at = $index) {
        <i [class.on]="at === current()"></i>
      }
    </div>
  `,
  styleUrl: './banners.component.css',
  imports: [LabelnamePipe],
})
export class BannersComponent implements OnDestroy {
  readonly banners = input.required<readonly HomepageBanner[]>();
  readonly opened = output<HomepageBanner>();

  protected readonly current = signal(0);
  private readonly shelf = viewChild.required<ElementRef<HTMLElement>>('shelf');
  /**
   * The shelf query is required and throws if read before the view exists; the first call comes
   * only after a full interval.
   */
  private readonly timer = setInterval(() => this.passOn(), rest);

  ngOnDestroy(): void {
    // Without this, the interval would keep the destroyed component alive and go on calling
    // passOn.
    clearInterval(this.timer);
  }

  /** From one banner to the next; below zero from right to left, as the scroll position is. */
  private get step(): number {
    // Measures from start to start, so a gap between banners is included: offsets of 16 and 356
    // give 340. With fewer than two banners the result is 0.
    const [first, second] = this.shelf().nativeElement.children as unknown as HTMLElement[];
    return second ? second.offsetLeft - first.offsetLeft : 0;
  }

  protected follow(): void {
    const { step } = this;
    // A step of 0 would lead to a division by zero. From right to left both values are negative,
    // so -680 / -340 still gives index 2.
    if (step) this.current.set(Math.round(this.shelf().nativeElement.scrollLeft / step));
  }

  private passOn(): void {
    const { nativeElement: shelf } = this.shelf();
    const isLookedAt = shelf.matches(':hover, :active, :focus-within');
    const { top, bottom } = shelf.getBoundingClientRect();
    // offsetParent is null while the shelf or an ancestor has display: none, as on a page hidden
    // behind another.
    const isSeen = shelf.offsetParent && bottom > 0 && top < innerHeight && !document.hidden;
    if (isLookedAt || !isSeen || matchMedia('(prefers-reduced-motion: reduce)').matches) return;
    // The absolute value covers scrolling from right to left, and the 2 pixels allow for
    // fractional positions. With three banners of 340, a scrollLeft of 680 gives 680 + 340 >=
    // 1018, so the shelf returns to the start.
    const isAtEnd = Math.abs(shelf.scrollLeft) + shelf.clientWidth >= shelf.scrollWidth - 2;
    // The index isn't changed here; the scroll events do that through follow().
    shelf.scrollTo({ left: isAtEnd ? 0 : (this.current() + 1) * this.step, behavior: 'smooth' });
  }
}
