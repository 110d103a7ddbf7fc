import type { Observable } from 'rxjs';

/**
 * Loads pictures again that have failed, which browsers never do by themselves: all of them when the connection is back,
 * and those of a page when it is entered.
 */
export function reloadPictures(isOnline: Observable<boolean>): void {
  isOnline.subscribe((online) => online && reload(document));
  document.addEventListener('ionViewDidEnter', ({ target }) => reload(target as Element), true);
}

function reload(place: ParentNode): void {
  for (const picture of place.querySelectorAll('img')) {
    const hasFailed = picture.complete && !picture.naturalWidth;
    const address = picture.getAttribute('src');
    if (hasFailed && address) picture.src = address;
  }
}
