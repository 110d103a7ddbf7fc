/*
 * Draws an icon inside an svg element that carries an icon attribute, by looking up its path in a
 * table. The svg: prefix in the template is needed because the path has no svg parent there and
 * would otherwise be created as an HTML element. The icon is hidden from screen readers, so a
 * button that shows nothing else needs its own label.
 */
import { Component, computed, input } from '@angular/core';

/**
 * All paths are drawn for a box of 512 by 512 and are stroked, not filled, so a new one must be an
 * outline at that scale. The line width scales along: at a font size of 24px, 42 units become
 * about 2px. Tiny segments such as h.1 appear as round dots, thanks to the round line caps.
 */
const lines = {
  'arrow-forward': 'm268 112 144 144-144 144M392 256H100',
  cart: 'M48 80h64l48 272h256M160 288h249.44a8 8 0 0 0 7.85-6.43l28.8-144a8 8 0 0 0-7.85-9.57H128M176 416h.1M400 416h.1',
  'chevron-back': 'M328 112 184 256l144 144',
  'chevron-down': 'm112 184 144 144 144-144',
  'chevron-forward': 'm184 112 144 144-144 144',
  close: 'm144 144 224 224M368 144 144 368',
  location:
    'M256 32c-88.22 0-160 68.65-160 153 0 40.17 18.31 93.59 54.42 158.78 29 52.34 62.55 99.67 80 123.22a31.75 31.75 0 0 0 51.22 0c17.42-23.55 51-70.88 80-123.22C397.69 278.61 416 225.19 416 185c0-84.35-71.78-153-160-153m0 224a64 64 0 1 1 64-64 64.07 64.07 0 0 1-64 64',
  menu: 'M88 152h336M88 256h336M88 360h336',
  notifications:
    'M427.68 351.43C402 320 383.87 304 383.87 217.35 383.87 138 343.35 109.73 310 96c-4.43-1.82-8.6-6-9.95-10.55C294.2 65.54 277.8 48 256 48s-38.21 17.55-44 37.47c-1.35 4.6-5.52 8.71-9.95 10.53-33.39 13.75-73.87 41.92-73.87 121.35C128.13 304 110 320 84.32 351.43 73.68 364.45 83 384 101.61 384h308.88c18.51 0 27.77-19.61 17.19-32.57M320 384v16a64 64 0 0 1-128 0v-16',
  options:
    'M368 128h80M64 128h240M368 384h80M64 384h240M208 256h240M64 256h80M368 128a32 32 0 1 1-64 0 32 32 0 1 1 64 0M208 256a32 32 0 1 1-64 0 32 32 0 1 1 64 0M368 384a32 32 0 1 1-64 0 32 32 0 1 1 64 0',
  search: 'M222 72a150 150 0 1 0 0 300 150 150 0 1 0 0-300M332 332l108 108',
};

/** The kit's icons as plain lines: they show at once, and the first page needs no more code for them. */
@Component({
  selector: 'svg[icon]',
  template: '<svg:path [attr.d]="path()" />',
  styles: `
    :host {
      flex: none;
      width: 1em;
      height: 1em;
      fill: none;
      stroke: currentcolor;
      stroke-width: 42px;
      stroke-linecap: round;
      stroke-linejoin: round;
    }
  `,
  host: { viewBox: '0 0 512 512', 'aria-hidden': 'true' },
})
export class HomeIconComponent {
  /**
   * The type comes from the table's keys, so a new entry there is accepted here at once, and a
   * misspelt name fails in type checking.
   */
  readonly icon = input.required<keyof typeof lines>();
  protected readonly path = computed(() => lines[this.icon()]);
}
