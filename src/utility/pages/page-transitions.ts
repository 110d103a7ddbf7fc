import { wait } from './load-code.ts';

/** A transition normally takes three or four tenths of a second. After this many tenths it counts as stuck. */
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
  let last: Promise<unknown> = Promise.resolve();
  let waiting = 0;
  let isStuck = false;
  let front: Page;

  async function run(entering: Page, leaving?: Page, options?: Options): Promise<boolean> {
    front = entering;
    if (isStuck) return showPage(entering, leaving);
    let isTold = false;
    entering.addEventListener('ionViewWillEnter', () => (isTold = true), { once: true });
    const transition = ionicCommit(entering, leaving, options);
    if (options?.progressAnimation) return transition; // a swipe lasts until the customer lifts the finger
    const isDone = await Promise.race([transition, timeout()]);
    if (isDone) return true;
    if (isDone === undefined) {
      isStuck = true;
      void transition.then(() => {
        isStuck = false;
        hideOtherPages(front); // Ionic now shows its page, but the customer may have moved on to another one
      });
    }
    return showPage(entering, leaving, isTold);
  }

  outlet.commit = (entering, leaving, options) => {
    waiting++;
    const done = last.then(() => {
      waiting--;
      // If another page is already waiting to open, this one appears without an animation.
      return run(entering, leaving, waiting ? { ...options, duration: 0 } : options);
    });
    last = done.then(() => new Promise(requestAnimationFrame)); // Ionic hides the covered pages before the next frame
    return done;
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
 * Counts tenths of a second while the tab is visible, since animations stop in a hidden tab and on a blocked thread.
 */
async function timeout(): Promise<undefined> {
  for (let tenths = 0; tenths < timeoutTenths; tenths = document.hidden ? 0 : tenths + 1) await wait(100);
}

/**
 * Finishes a stuck transition at once. `isTold` is true if Ionic has already sent the "will enter" and "will leave"
 * events.
 */
function showPage(entering: Page, leaving?: Page, isTold = false): true {
  const tell = (page: Page | undefined, event: string) => page?.dispatchEvent(new CustomEvent(event));
  if (!isTold) {
    tell(leaving, 'ionViewWillLeave');
    tell(entering, 'ionViewWillEnter');
  }
  for (const animation of entering.getAnimations()) animation.cancel();
  entering.classList.remove('ion-page-invisible', 'ion-page-hidden');
  entering.removeAttribute('aria-hidden');
  Object.assign(entering.style, { pointerEvents: '', zIndex: '101' });
  if (leaving) Object.assign(leaving.style, { pointerEvents: '', zIndex: '100' });
  tell(entering, 'ionViewDidEnter');
  tell(leaving, 'ionViewDidLeave');
  return true;
}
