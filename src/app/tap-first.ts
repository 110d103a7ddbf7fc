import type { CanActivateChildFn } from '@angular/router';
import { wait } from '../utility/pages/load-code.ts';
import { nextPaint } from '../utility/pages/next-paint.ts';

/**
 * The longest time to wait until the browser has painted the tapped element. It paints nothing in a hidden window, for
 * example after a tap that opens another window.
 */
const timeoutMs = 100;

let paintAfterTap: Promise<unknown> = Promise.resolve();
addEventListener('click', () => (paintAfterTap = Promise.race([nextPaint(), wait(timeoutMs)])), { capture: true });

/**
 * Delays a navigation until the tapped element has changed its look, because nothing on the screen can change while the
 * next page is being built.
 */
export const showTapFirst: CanActivateChildFn = () => paintAfterTap.then(() => true);
