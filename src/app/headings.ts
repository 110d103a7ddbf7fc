import { afterEveryRender } from '@angular/core';

const overlays = 'ion-modal, ion-alert, ion-action-sheet';

/**
 * Whoever opens a page or a modal is led to its heading, as soon as it has one, and on the way back to where they
 * were. A page that exists for searching leads to its field. The heading names the window or the modal.
 */
export function focusHeadings(): void {
  const brand = document.title;
  const left = new WeakMap<Element, Element>();
  let page: Element | undefined;
  /** What has come to the front, until somebody has gone on from where they were led to. */
  let entered: Element | undefined;
  let led: Element | null | undefined;
  let isFirst = true; // there the browser begins at the top

  const listen = (event: string, react: (view: Element) => void) =>
    document.addEventListener(event, ({ target }) => react(target as Element), true);

  listen('ionViewWillLeave', (view) => {
    isFirst = false;
    if (view.contains(document.activeElement)) left.set(view, document.activeElement!);
  });
  listen('ionViewDidEnter', (view) => {
    const isPage = !view.closest(overlays);
    if (isPage) page = view.querySelector('.ion-page:not(.ion-page-hidden)') ?? view; // the one in the tabs
    entered = isPage && isFirst ? undefined : view;
    led = undefined;
    follow();
  });
  afterEveryRender(follow);

  function follow(): void {
    const name = text(page?.querySelector('h1')) || brand;
    if (document.title !== name) document.title = name;
    if (!entered || isCovered(entered)) return;
    nameDialog(entered);
    const { activeElement } = document;
    if (led?.isConnected ? led !== activeElement : entered.contains(activeElement)) {
      entered = undefined;
    } else if (!led?.isConnected) {
      const last = left.get(entered);
      led = last?.isConnected
        ? last
        : (entered.querySelector('ion-searchbar.lead input') ?? entered.querySelector('h1, h2'));
      if (led) focus(led as HTMLElement);
    }
  }
}

const text = (heading?: Element | null) => heading?.textContent.trim() ?? '';

function nameDialog(view: Element): void {
  const dialog = view.closest('ion-modal')?.shadowRoot?.querySelector('[role=dialog]:not([aria-label])');
  const name = dialog && text(view.querySelector('h1, h2'));
  if (name) dialog.setAttribute('aria-label', name);
}

/** Something with the focus lies over it. */
function isCovered(view: Element): boolean {
  const overlay = document.activeElement?.closest(overlays);
  return !!overlay && !overlay.contains(view);
}

export function focus(goal: HTMLElement): void {
  const inner = goal.shadowRoot?.querySelector<HTMLElement>('button, input') ?? goal;
  if (/^(H\d|MAIN)$/.test(goal.tagName)) goal.tabIndex = -1;
  inner.focus({ preventScroll: true });
}
