/**
 * Chooses the numbers of slides and columns for a screen width from three bands. The bands must
 * stay in ascending order, because `layoutForWidth` takes the first one whose limit isn't below
 * the width.
 */
const layouts = [
  {
    maxWidth: 610,
    slidePreview: 2,
    isNavigation: false,
    brandsSlidePreview: 4,
    bannerSlidesPerView: 1,
    colSize: 6,
    appsSlidesPerView: 3.4,
  },
  {
    maxWidth: 820,
    slidePreview: 3,
    isNavigation: true,
    brandsSlidePreview: 4,
    bannerSlidesPerView: 1,
    colSize: 4,
    appsSlidesPerView: 3.4,
  },
  {
    maxWidth: Infinity,
    slidePreview: 5,
    isNavigation: true,
    brandsSlidePreview: 5,
    bannerSlidesPerView: 2,
    colSize: 3,
    appsSlidesPerView: 5,
  },
];

export function layoutForWidth(width: number) {
  // A width of 700 fails `700 <= 610` and passes `700 <= 820`, which gives three slides. The band
  // up to `Infinity` takes the remaining widths and so justifies the `!`. `maxWidth` is split off
  // to keep it out of the result.
  const { maxWidth: _maxWidth, ...layout } = layouts.find(({ maxWidth }) => width <= maxWidth)!;
  return layout;
}
