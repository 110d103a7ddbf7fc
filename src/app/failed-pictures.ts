import type { Observable } from 'rxjs';

/**
 * Reloads pictures that failed to load, because browsers don't do this themselves. When the device is online again, all
 * are reloaded; when the customer enters a page, those of that page.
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
