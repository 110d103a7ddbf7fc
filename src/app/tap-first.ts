import type { CanActivateChildFn } from '@angular/router';
import { wait } from '../utility/pages/late.ts';
import { nextPicture } from '../utility/pages/next-picture.ts';

/** A tap that opens another window hides this one, which then has no next picture. */
const timeoutMs = 100;

let isSeen: Promise<unknown> = Promise.resolve();
addEventListener('click', () => (isSeen = Promise.race([nextPicture(), wait(timeoutMs)])), { capture: true });

/** A tap shows before the page that it opens is built: what was tapped springs back while that goes on. */
export const tapFirst: CanActivateChildFn = () => isSeen.then(() => true);
