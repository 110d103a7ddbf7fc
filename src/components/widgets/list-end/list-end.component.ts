import { NgTemplateOutlet } from '@angular/common';
import {
  Component,
  type ElementRef,
  TemplateRef,
  afterRenderEffect,
  computed,
  contentChild,
  inject,
  input,
  viewChild,
} from '@angular/core';
import { CommonUtility } from '../../../utility/common-utility.ts';
import type { PagedList } from '../../../utility/lists/paged-list.ts';
import { LabelnamePipe } from '../../pipes/labelname.pipe.ts';
import { ButtonSpinnerComponent } from '../button-spinner/button-spinner.component.ts';
import { FailedComponent } from '../failed/failed.component.ts';
import { NoRecordFoundComponent } from '../no-record-found/no-record-found.component.ts';

/** So that the observer hears of every movement of some 30 pixels. */
const everyBit = Array.from({ length: 21 }, (_, at) => at / 20);

/**
 * Stands behind the entries of a list, in the same container, and shows how it goes on: more is coming, it has failed,
 * or there is nothing. It loads the list on until the screen is full, and then as the reader scrolls.
 *
 * Inside stand, if the page has them, an `ng-template` with a placeholder in the shape of an entry, and the button that
 * leads on from an empty list.
 */
@Component({
  selector: 'app-list-end',
  templateUrl: './list-end.component.html',
  styleUrl: './list-end.component.css',
  imports: [ButtonSpinnerComponent, FailedComponent, LabelnamePipe, NgTemplateOutlet, NoRecordFoundComponent],
  host: { role: 'status' },
})
export class ListEndComponent {
  readonly list = input.required<PagedList<unknown, unknown>>();
  /** Labels for an empty list: what there is none of, and how some come here. */
  readonly text = input('');
  readonly hint = input('');
  readonly imagePath = input('');

  private readonly common = inject(CommonUtility);
  protected readonly placeholder = contentChild(TemplateRef);
  protected readonly places = [1, 2, 3, 4, 5, 6];
  protected readonly reason = computed(() => this.common.failureText(this.list().failure()));

  private readonly ahead = viewChild<ElementRef<HTMLElement>>('ahead');

  constructor() {
    afterRenderEffect((stop) => {
      const list = this.list();
      const ahead = this.ahead()?.nativeElement;
      if (!ahead || !list.items().length || list.isLoading()) return;
      let isWanted = !list.hasFailed(); // a failed page only when the reader scrolls on, not when the list moves
      const look = ([{ isIntersecting }]: IntersectionObserverEntry[]) => {
        if (isIntersecting && isWanted) void list.next();
      };
      const observer = new IntersectionObserver(look, { threshold: everyBit });
      observer.observe(ahead);
      const read = () => (isWanted = true);
      const content = ahead.closest('ion-content')?.getScrollElement();
      void content?.then((scroller) => scroller.addEventListener('scroll', read, { passive: true }));
      stop(() => {
        observer.disconnect();
        void content?.then((scroller) => scroller.removeEventListener('scroll', read));
      });
    });
  }
}
