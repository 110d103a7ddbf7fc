import {
  Component,
  computed,
  input,
  signal,
  viewChild,
  type ElementRef,
  type OnDestroy,
  type OnInit,
} from '@angular/core';

/** Long enough to read a slide. */
const rest = 5000;

/** One slide at a time, and a dot for each: a tap on a dot serves those who cannot swipe. */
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
  host: { '[class.several]': 'count() > 1' },
})
export class SlidesComponent implements OnInit, OnDestroy {
  readonly count = input.required<number>();
  /** Goes on by itself, up to the last slide. */
  readonly plays = input(false);

  protected readonly current = signal(0);
  protected readonly slides = computed(() => Array.from({ length: this.count() }, (_, at) => at));
  private readonly shelf = viewChild.required<ElementRef<HTMLElement>>('shelf');
  private timer?: ReturnType<typeof setInterval>;

  ngOnInit(): void {
    if (this.plays()) this.timer = setInterval(() => this.playOn(), rest);
  }

  ngOnDestroy(): void {
    clearInterval(this.timer);
  }

  protected follow(): void {
    const { clientWidth, scrollLeft } = this.shelf().nativeElement;
    if (clientWidth) this.current.set(Math.round(Math.abs(scrollLeft) / clientWidth));
  }

  protected show(at: number): void {
    const { nativeElement: shelf } = this.shelf();
    const forwards = getComputedStyle(shelf).direction === 'rtl' ? -1 : 1;
    shelf.scrollTo({ left: forwards * at * shelf.clientWidth, behavior: 'smooth' });
  }

  private playOn(): void {
    const isLookedAt = this.shelf().nativeElement.matches(':hover, :active, :focus-within');
    if (isLookedAt || matchMedia('(prefers-reduced-motion: reduce)').matches) return;
    if (this.current() < this.count() - 1) this.show(this.current() + 1);
    else clearInterval(this.timer);
  }
}
