import type { Observable } from 'rxjs';

/**
 * Reloads pictures that failed to load, because browsers don't do this themselves. When the device is online again, all
 * are reloaded; when the customer enters a page, those of that page. Until then, the browser's sign for a broken picture
 * is hidden.
 */
export function reloadPictures(isOnline: Observable<boolean>): void {
  for (const type of ['error', 'load'])
    document.addEventListener(type, ({ target }) => showOnlyIfLoaded(target as Element, type === 'load'), true);
  isOnline.subscribe((online) => online && reloadFailedPictures(document));
  document.addEventListener('ionViewDidEnter', ({ target }) => reloadFailedPictures(target as Element), true);
}

function showOnlyIfLoaded(picture: Element, isLoaded: boolean): void {
  if (picture instanceof HTMLImageElement && !picture.alt) picture.style.visibility = isLoaded ? '' : 'hidden';
}

function reloadFailedPictures(container: ParentNode): void {
  for (const picture of container.querySelectorAll('img')) {
    const hasFailed = picture.complete && !picture.naturalWidth;
    const url = picture.getAttribute('src');
    if (hasFailed && url) picture.src = url;
  }
}
