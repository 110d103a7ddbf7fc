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

/** Long enough to read a slide. */
const slideDurationMs = 5000;

/**
 * Pictures or words that pass sideways, and a dot for each: a tap on a dot serves those who cannot swipe. One slide
 * fills the place, as a `stage` with the dots on it; as `posters` they are a shelf, and `--n` says how many fit.
 */
@Component({
  selector: 'app-slides',
  template: `
    <div #shelf class="shelf" (scroll)="follow()"><ng-content /></div>
    @if (count() > 1) {
      <div class="dots" aria-hidden="true">
        @for (at of slides(); track at) {
          <button tabindex="-1" (click)="show(at)"><i [class.on]="at === current()"></i></button>
        }
      </div>
    }
  `,
  styleUrl: './slides.component.css',
})
export class SlidesComponent implements OnDestroy {
  readonly count = input.required<number>();
  /** They pass by themselves: up to the last one, or round and round. */
  readonly plays = input<'once' | 'round'>();

  protected readonly current = signal(0);
  protected readonly slides = computed(() => Array.from({ length: this.count() }, (_, at) => at));
  private readonly shelf = viewChild.required<ElementRef<HTMLElement>>('shelf');
  private readonly timer = setInterval(() => this.plays() && this.passOn(), slideDurationMs);

  constructor() {
    afterNextRender(() => {
      const { nativeElement: shelf } = this.shelf();
      if (!shelf.querySelector('button')) shelf.tabIndex = 0; // the keyboard would pass it by
    });
  }

  ngOnDestroy(): void {
    clearInterval(this.timer);
  }

  /** From one slide to the next; below zero from right to left, as the scroll position is. */
  private get step(): number {
    const [first, second] = this.shelf().nativeElement.children as unknown as HTMLElement[];
    return second ? second.offsetLeft - first.offsetLeft : 0;
  }

  protected follow(): void {
    const { step } = this;
    if (step) this.current.set(Math.round(this.shelf().nativeElement.scrollLeft / step));
  }

  protected show(at: number): void {
    this.shelf().nativeElement.scrollTo({ left: at * this.step, behavior: scrollBehavior() });
  }

  /** Not while somebody is busy with a slide, nobody sees it, or less motion is wanted. */
  private passOn(): void {
    const { nativeElement: shelf } = this.shelf();
    const isLookedAt = shelf.matches(':hover, :active, :focus-within');
    const { top, bottom } = shelf.getBoundingClientRect();
    const isSeen = shelf.offsetParent && bottom > 0 && top < innerHeight && !document.hidden;
    if (isLookedAt || !isSeen || prefersReducedMotion()) return;
    const isAtEnd = Math.abs(shelf.scrollLeft) + shelf.clientWidth >= shelf.scrollWidth - 2;
    if (!isAtEnd) this.show(this.current() + 1);
    else if (this.plays() === 'round') this.show(0);
    else clearInterval(this.timer);
  }
}
