import type { Observable } from 'rxjs';

/**
 * Loads failed pictures again, because browsers don't do so themselves: all of them when the device is online again,
 * and those of a page when the customer enters the page.
 */
export function reloadPictures(isOnline: Observable<boolean>): void {
  isOnline.subscribe((online) => online && reloadFailedPictures(document));
  document.addEventListener('ionViewDidEnter', ({ target }) => reloadFailedPictures(target as Element), true);
}

function reloadFailedPictures(container: ParentNode): void {
  for (const picture of container.querySelectorAll('img')) {
    const hasFailed = picture.complete && !picture.naturalWidth;
    const url = picture.getAttribute('src');
    if (hasFailed && url) picture.src = url;
  }
}
