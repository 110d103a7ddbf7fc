import { Component, ElementRef, afterRenderEffect, inject, input, type OnDestroy, type OnInit } from '@angular/core';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import * as AppConstant from '../../utility/app-constant.ts';
import type { PagedList } from '../../utility/paged-list.ts';

/** How far below the screen the end of a list already asks for more. */
const ahead = 600;

/** Stands behind a paged list and loads it on: until the screen is full, and then as the reader scrolls. */
@Component({
  selector: 'app-list-end',
  template: `
    @if (list().isLoadingMore()) {
      <ion-spinner [name]="spinner" />
    }
  `,
  styles: `
    :host {
      display: grid;
      place-items: center;
      min-height: 1px;
      color: var(--accent-text);
    }
    ion-spinner {
      margin: var(--s4);
    }
  `,
  imports: [IonSpinner],
})
export class ListEndComponent implements OnInit, OnDestroy {
  readonly list = input.required<PagedList<unknown>>();

  protected readonly spinner = AppConstant.infiniteScrollLoader;
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly scrolled = () => this.loadOn();
  private scroller?: HTMLElement;

  constructor() {
    afterRenderEffect(() => {
      const list = this.list();
      if (list.items().length && !list.isLoading() && !list.hasFailed()) this.loadOn();
    });
  }

  async ngOnInit(): Promise<void> {
    this.scroller = await this.element.closest('ion-content')?.getScrollElement();
    this.scroller?.addEventListener('scroll', this.scrolled, { passive: true });
  }

  ngOnDestroy(): void {
    this.scroller?.removeEventListener('scroll', this.scrolled);
  }

  private loadOn(): void {
    const { top } = this.element.getBoundingClientRect();
    if (this.element.offsetParent && top < innerHeight + ahead) void this.list().next();
  }
}
