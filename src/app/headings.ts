import { afterEveryRender } from '@angular/core';

const overlays = 'ion-modal, ion-alert, ion-action-sheet';

/**
 * Whoever opens a page or a modal is led to its heading, as soon as it has one, and on the way back to where they
 * were. The window is called after the page in front.
 */
export function followHeadings(): void {
  const brand = document.title;
  const left = new WeakMap<Element, Element>();
  let page: Element | undefined;
  /** What has come to the front and has not yet been given the focus. */
  let entered: Element | undefined;
  let isFirst = true; // there the browser begins at the top

  const listen = (event: string, react: (view: Element, focused: Element) => void) =>
    document.addEventListener(event, ({ target }) => react(target as Element, document.activeElement!), true);

  listen('ionViewWillLeave', (view, focused) => {
    isFirst = false;
    if (view.contains(focused)) left.set(view, focused);
  });
  listen('ionViewDidEnter', (view) => {
    const isPage = !view.closest(overlays);
    if (isPage) page = view.querySelector('.ion-page:not(.ion-page-hidden)') ?? view; // the one in the tabs
    entered = isPage && isFirst ? undefined : view;
    follow();
  });
  afterEveryRender(follow);

  function follow(): void {
    const name = page?.querySelector('h1')?.textContent.trim() || brand;
    if (document.title !== name) document.title = name;
    if (!entered || isCovered(entered)) return;
    const last = left.get(entered);
    const goal = last?.isConnected ? last : entered.querySelector('h1, h2');
    if (!goal) return;
    if (!entered.contains(document.activeElement)) focus(goal as HTMLElement);
    entered = undefined;
  }
}

/** Something with the focus lies over it. */
function isCovered(view: Element): boolean {
  const overlay = document.activeElement?.closest(overlays);
  return !!overlay && !overlay.contains(view);
}

function focus(goal: HTMLElement): void {
  const inner = goal.shadowRoot?.querySelector<HTMLElement>('button, input') ?? goal;
  if (/^H\d$/.test(goal.tagName)) goal.tabIndex = -1;
  inner.focus({ preventScroll: true });
}
