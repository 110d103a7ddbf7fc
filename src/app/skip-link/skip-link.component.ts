import { Component, ViewEncapsulation, computed, inject } from '@angular/core';
import { AppLanguageValues } from '../../utility/texts/app-language-values.ts';
import { isVisible } from '../is-visible.ts';

/**
 * A button for keyboard users that skips the header of a page and moves the focus to its `main` element. If a page has
 * an element with the attribute `skip-to`, that element gets the focus instead.
 */
@Component({
  selector: 'app-skip-link',
  template: `<button class="pill dark" (click)="skip()">{{ name() }}</button>`,
  styles: `
    app-skip-link button {
      position: fixed;
      z-index: 1000;
      inset-block-start: calc(8px + var(--ion-safe-area-top, 0px));
      inset-inline-start: 8px;
    }
    app-skip-link button:not(:focus) {
      clip-path: inset(50%);
    }
    [skip-to]:focus {
      outline: 0;
      scroll-margin-top: 140px; /* otherwise the bar at the top would cover it */
    }
  `,
  encapsulation: ViewEncapsulation.None,
})
export class SkipLinkComponent {
  private readonly labels = inject(AppLanguageValues);
  /** Not a pipe, because this element stays when the customer chooses another language. */
  protected readonly name = computed(() => this.labels.find('name.skip'));

  protected skip(): void {
    const places = document.querySelectorAll<HTMLElement>('ion-router-outlet :is(main, [skip-to])');
    const content = [...places].findLast(isVisible);
    if (!content) return;
    content.tabIndex = -1;
    content.focus();
  }
}
