/*
 * Checks `layoutForWidth` on both sides of its limits, 610 and 820 pixels, where a wrong
 * comparison would show.
 */
import { layoutForWidth } from './screen-bands.ts';

it.each([
  [320, 2, 1],
  [610, 2, 1],
  [611, 3, 1],
  [820, 3, 1],
  [821, 5, 2],
])('a screen of %d pixels shows %d dishes and %d banners side by side', (width, dishes, banners) => {
  // `toMatchObject` ignores the fields that aren't named here, such as `colSize`.
  expect(layoutForWidth(width)).toMatchObject({ slidePreview: dishes, bannerSlidesPerView: banners });
});
