import { wait } from './load-code.ts';

/** The time after which a transition counts as stuck, in tenths of a second. */
const timeoutTenths = 20;

type Page = HTMLElement;
type Options = Parameters<HTMLIonRouterOutletElement['commit']>[2];

/**
 * Runs the transitions between pages one after the other, and finishes those that get stuck. Ionic itself waits for
 * each step of a transition without a time limit. If one step never ends, the opened page and all later pages stay
 * invisible.
 */
export function ensureTransitionsEnd(outlet: HTMLIonRouterOutletElement): void {
  const ionicCommit = outlet.commit.bind(outlet);
  let lastTransition: Promise<unknown> = Promise.resolve();
  let waitingCount = 0;
  let isStuck = false;
  let frontPage: Page;

  async function runTransition(entering: Page, leaving?: Page, options?: Options): Promise<boolean> {
    frontPage = entering;
    if (isStuck) return showPage(entering, leaving);
    let hasSentEvents = false;
    entering.addEventListener('ionViewWillEnter', () => (hasSentEvents = true), { once: true });
    const transition = ionicCommit(entering, leaving, options);
    if (options?.progressAnimation) return transition; // a swipe lasts until the customer lifts the finger
    const isDone = await Promise.race([transition, timeout()]);
    if (isDone) return true;
    if (isDone === undefined) {
      isStuck = true;
      void transition.then(() => {
        isStuck = false;
        hideOtherPages(frontPage); // Ionic has now shown the page that was stuck, but the customer can be on another
      });
    }
    return showPage(entering, leaving, hasSentEvents);
  }

  outlet.commit = (entering, leaving, options) => {
    waitingCount++;
    const transition = lastTransition.then(() => {
      waitingCount--;
      // If another page is already waiting to open, this one appears without an animation.
      return runTransition(entering, leaving, waitingCount ? { ...options, duration: 0 } : options);
    });
    // The next transition begins one frame later, because Ionic hides the covered pages only then.
    lastTransition = transition.then(() => new Promise(requestAnimationFrame));
    return transition;
  };
}

/** Hides all other pages of the same outlet from the screen, the keyboard and screen readers. */
export function hideOtherPages(page: Page): void {
  for (const other of page.parentElement?.children ?? []) {
    if (other === page) continue;
    other.classList.add('ion-page-hidden');
    other.setAttribute('aria-hidden', 'true');
  }
}

/**
 * Resolves when the browser tab has been visible for two seconds. While the page is busy, its animations stop. Many
 * short waits stop with them, a single long one wouldn't.
 */
async function timeout(): Promise<undefined> {
  for (let tenths = 0; tenths < timeoutTenths; tenths = document.hidden ? 0 : tenths + 1) await wait(100);
}

/**
 * Finishes a stuck transition at once. `hasSentEvents` is true if Ionic has already sent the "will enter" and "will
 * leave" events.
 */
function showPage(entering: Page, leaving?: Page, hasSentEvents = false): true {
  const sendEvent = (page: Page | undefined, event: string) => page?.dispatchEvent(new CustomEvent(event));
  if (!hasSentEvents) {
    sendEvent(leaving, 'ionViewWillLeave');
    sendEvent(entering, 'ionViewWillEnter');
  }
  for (const animation of entering.getAnimations()) animation.cancel();
  entering.classList.remove('ion-page-invisible', 'ion-page-hidden');
  entering.removeAttribute('aria-hidden');
  Object.assign(entering.style, { pointerEvents: '', zIndex: '101' });
  if (leaving) Object.assign(leaving.style, { pointerEvents: '', zIndex: '100' });
  sendEvent(entering, 'ionViewDidEnter');
  sendEvent(leaving, 'ionViewDidLeave');
  return true;
}
