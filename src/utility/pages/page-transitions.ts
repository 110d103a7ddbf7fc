import { wait } from './load-code.ts';

/** A move takes three or four tenths of a second. One that lasts for so many won't end any more. */
const timeoutTenths = 20;

type Page = HTMLElement;
type Options = Parameters<HTMLIonRouterOutletElement['commit']>[2];

/**
 * Leads every move between pages to its end, one after the other. The kit waits for each step of it however long that
 * takes: when one never comes, the page that was opened stays unseen, and so does every page after it.
 */
export function ensureTransitionsEnd(outlet: HTMLIonRouterOutletElement): void {
  const moveByKit = outlet.commit.bind(outlet);
  let last: Promise<unknown> = Promise.resolve();
  let waiting = 0;
  let isStuck = false;
  let front: Page;

  async function move(entering: Page, leaving?: Page, options?: Options): Promise<boolean> {
    front = entering;
    if (isStuck) return showPage(entering, leaving);
    let isTold = false;
    entering.addEventListener('ionViewWillEnter', () => (isTold = true), { once: true });
    const moved = moveByKit(entering, leaving, options);
    if (options?.progressAnimation) return moved; // as long as the finger is there
    const isMade = await Promise.race([moved, timeout()]);
    if (isMade) return true;
    if (isMade === undefined) {
      isStuck = true;
      void moved.then(() => {
        isStuck = false;
        hideOtherPages(front); // the customer has gone on from what it brings up
      });
    }
    return showPage(entering, leaving, isTold);
  }

  outlet.commit = (entering, leaving, options) => {
    waiting++;
    const made = last.then(() => {
      waiting--;
      // Whoever is on the way to yet another page does not watch this one come in.
      return move(entering, leaving, waiting ? { ...options, duration: 0 } : options);
    });
    last = made.then(() => new Promise(requestAnimationFrame)); // by then the pages that this one covers are put away
    return made;
  };
}

/** Leaves only this page to the eye, to the keyboard and to screen readers. */
export function hideOtherPages(page: Page): void {
  for (const other of page.parentElement?.children ?? []) {
    if (other === page) continue;
    other.classList.add('ion-page-hidden');
    other.setAttribute('aria-hidden', 'true');
  }
}

/** Only the tenths count in which the page is in sight and has its turn: nothing moves in between. */
async function timeout(): Promise<undefined> {
  for (let tenths = 0; tenths < timeoutTenths; tenths = document.hidden ? 0 : tenths + 1) await wait(100);
}

/** Makes a move that the kit has left undone, at once. `isTold`: the pages know that it has begun. */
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
