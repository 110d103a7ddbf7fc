/*
 * Opens and closes the content put inside by animating its `max-height`. The `closed` class needs
 * `!important` on its zero height, because the inline height from `height` would otherwise win and
 * keep the panel open.
 */
import { Component, input, linkedSignal } from '@angular/core';

@Component({
  selector: 'app-expandable',
  template: '<ng-content />',
  styles: `
    :host {
      display: block;
      overflow: clip; /* with "hidden", the closed panel could still be scrolled */
      transition: max-height 0.7s ease-in-out;
    }
    :host(.closed) {
      max-height: 0 !important;
      visibility: hidden;
      content-visibility: hidden; /* prevents pictures in the closed panel from loading */
      transition:
        max-height 0.7s ease-in-out,
        visibility 0s 0.7s,
        content-visibility 0s 0.7s allow-discrete;
    }
  `,
  host: { '[class.closed]': '!expanded()', '[style.max-height]': 'height()' },
})
export class ExpandableComponent {
  readonly expanded = input(false);
  /** The maximum height of the open panel. Later changes of this input are ignored. */
  readonly expandHeight = input('100%');

  protected readonly height = linkedSignal<string, string>({
    source: this.expandHeight,
    // `previous` is undefined only in the first run, so the first height stays: after "200px", a
    // later "400px" still gives "200px".
    computation: (height, previous) => previous?.value ?? height,
  });
}
