const bands = [
  {
    from: 360,
    to: 610,
    slidePreview: 2,
    isNavigation: false,
    brandsSlidePreview: 4,
    bannerSlidesPerView: 1,
    colSize: 6,
    appsSlidesPerView: 3.4,
  },
  {
    from: 611,
    to: 820,
    slidePreview: 3,
    isNavigation: true,
    brandsSlidePreview: 4,
    bannerSlidesPerView: 1,
    colSize: 4,
    appsSlidesPerView: 3.4,
  },
];
const other = {
  slidePreview: 5,
  isNavigation: true,
  brandsSlidePreview: 5,
  bannerSlidesPerView: 2,
  colSize: 3,
  appsSlidesPerView: 5,
};

/** How much the storefront shows side by side on a screen of this width. */
export function screenBand(width: number): typeof other {
  const band = bands.find(({ from, to }) => width >= from && width <= to);
  if (!band) return other;
  const { from: _from, to: _to, ...sizes } = band;
  return sizes;
}
