import {
  Component,
  afterNextRender,
  computed,
  input,
  signal,
  viewChild,
  type ElementRef,
  type OnDestroy,
} from '@angular/core';
import { scrollBehavior, prefersReducedMotion } from '../../../utility/pages/motion.ts';

const slideDurationMs = 5000;

/**
 * Slides that scroll sideways, with dots below them. A tap on a dot shows its slide. Each slide fills the width, but
 * with the class `posters`, wide screens show two or three side by side. With the class `stage`, the dots lie over the
 * pictures.
 */
@Component({
  selector: 'app-slides',
  template: `
    <div #scroller class="shelf" (scroll)="updateCurrent()"><ng-content /></div>
    @if (count() > 1) {
      <div class="dots" aria-hidden="true">
        @for (index of slideIndexes(); track index) {
          <button tabindex="-1" (click)="show(index)"><i [class.on]="index === currentIndex()"></i></button>
        }
      </div>
    }
  `,
  styleUrl: './slides.component.css',
})
export class SlidesComponent implements OnDestroy {
  readonly count = input.required<number>();
  /** Shows the next slide automatically. With "once" it stops at the last slide. With "round" it begins again. */
  readonly autoplay = input<'once' | 'round'>();

  protected readonly currentIndex = signal(0);
  protected readonly slideIndexes = computed(() => Array.from({ length: this.count() }, (_, index) => index));
  private readonly scroller = viewChild.required<ElementRef<HTMLElement>>('scroller');
  private readonly timer = setInterval(() => this.autoplay() && this.showNext(), slideDurationMs);

  constructor() {
    afterNextRender(() => {
      const { nativeElement: scroller } = this.scroller();
      if (!scroller.querySelector('button')) scroller.tabIndex = 0; // lets the keyboard reach slides without buttons
    });
  }

  ngOnDestroy(): void {
    clearInterval(this.timer);
  }

  /**
   * The distance from one slide to the next in pixels. It is negative in languages written from right to left, like the
   * scroll position.
   */
  private get slideStepPx(): number {
    const [first, second] = this.scroller().nativeElement.children as unknown as HTMLElement[];
    return second ? second.offsetLeft - first.offsetLeft : 0;
  }

  protected updateCurrent(): void {
    const { slideStepPx } = this;
    if (slideStepPx) this.currentIndex.set(Math.round(this.scroller().nativeElement.scrollLeft / slideStepPx));
  }

  protected show(index: number): void {
    this.scroller().nativeElement.scrollTo({ left: index * this.slideStepPx, behavior: scrollBehavior() });
  }

  /** Shows the next slide, unless the customer is using the current one, can't see it, or has asked for less motion. */
  private showNext(): void {
    const { nativeElement: scroller } = this.scroller();
    const isInUse = scroller.matches(':hover, :active, :focus-within');
    const { top, bottom } = scroller.getBoundingClientRect();
    const isVisible = scroller.offsetParent && bottom > 0 && top < innerHeight && !document.hidden;
    if (isInUse || !isVisible || prefersReducedMotion()) return;
    const isAtEnd = Math.abs(scroller.scrollLeft) + scroller.clientWidth >= scroller.scrollWidth - 2;
    if (!isAtEnd) this.show(this.currentIndex() + 1);
    else if (this.autoplay() === 'round') this.show(0);
    else clearInterval(this.timer);
  }
}
