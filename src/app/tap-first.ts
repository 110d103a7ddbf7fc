import type { CanActivateChildFn } from '@angular/router';
import { wait } from '../utility/pages/load-code.ts';
import { nextPaint } from '../utility/pages/next-paint.ts';

/** A tap that opens another window hides this one, which then has no next picture. */
const timeoutMs = 100;

let isSeen: Promise<unknown> = Promise.resolve();
addEventListener('click', () => (isSeen = Promise.race([nextPaint(), wait(timeoutMs)])), { capture: true });

/** A tap shows before the page that it opens is built: what was tapped springs back while that goes on. */
export const showTapFirst: CanActivateChildFn = () => isSeen.then(() => true);
