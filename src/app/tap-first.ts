import type { CanActivateChildFn } from '@angular/router';
import { nextPicture } from '../utility/next-picture.ts';

let isSeen = Promise.resolve();
addEventListener('click', () => (isSeen = nextPicture()), { capture: true });

/** A tap shows before the page that it opens is built: what was tapped springs back while that goes on. */
export const tapFirst: CanActivateChildFn = () => isSeen.then(() => true);
