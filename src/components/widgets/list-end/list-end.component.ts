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

/**
 * With these thresholds, the `IntersectionObserver` reports each time another 5% of the marker at the list's end
 * becomes visible. So if loading has failed, the next entries are requested again when the customer scrolls.
 */
const visibilityThresholds = Array.from({ length: 21 }, (_, index) => index / 20);

/**
 * The end of a list. It shows that entries are loading, that loading has failed, or that the list is empty. It loads
 * the next entries when the customer gets near the end. Put it after the entries, in the same container. It can contain
 * an `ng-template`, which is shown in place of entries that are loading, and a button for an empty list.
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
  readonly text = input(''); // the label key of the heading that is shown if the list is empty
  readonly hint = input(''); // the label key of the text below that heading: it says how to get entries
  readonly imagePath = input('');

  private readonly common = inject(CommonUtility);
  protected readonly placeholderTemplate = contentChild(TemplateRef);
  protected readonly placeholders = [1, 2, 3, 4, 5, 6];
  protected readonly failureText = computed(() => this.common.failureText(this.list().failure()));

  private readonly endMarker = viewChild<ElementRef<HTMLElement>>('endMarker');

  constructor() {
    afterRenderEffect((onCleanup) => {
      const list = this.list();
      const endMarker = this.endMarker()?.nativeElement;
      if (!endMarker || !list.items().length || list.isLoading()) return;
      let mayLoad = !list.hasFailed(); // after a failure, only scrolling loads the next entries
      const loadIfVisible = ([{ isIntersecting }]: IntersectionObserverEntry[]) => {
        if (isIntersecting && mayLoad) void list.next();
      };
      const observer = new IntersectionObserver(loadIfVisible, { threshold: visibilityThresholds });
      observer.observe(endMarker);
      const allowLoading = () => (mayLoad = true);
      const scrollElement = endMarker.closest('ion-content')?.getScrollElement();
      void scrollElement?.then((element) => element.addEventListener('scroll', allowLoading, { passive: true }));
      onCleanup(() => {
        observer.disconnect();
        void scrollElement?.then((element) => element.removeEventListener('scroll', allowLoading));
      });
    });
  }
}
