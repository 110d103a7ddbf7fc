import { afterEveryRender, inject } from '@angular/core';
import { AppLanguageValues } from '../utility/texts/app-language-values.ts';

const overlaySelector = 'ion-modal, ion-alert, ion-action-sheet';

/**
 * Moves the focus to the heading of each page or modal that opens, so that keyboards and screen readers start there.
 * The first page doesn't need this, because the browser itself starts at its top. On search pages, the search field
 * gets the focus. When the customer comes back to a page, the element that had the focus gets it again. The heading
 * also becomes the title of the window or the name of the modal.
 */
export function focusHeadings(): void {
  const appName = document.title;
  const labels = inject(AppLanguageValues);
  const lastFocusedByView = new WeakMap<Element, Element>();
  let page: Element | undefined;
  let lastDialog: Element | undefined;
  /** The page or modal that has just opened; undefined as soon as the customer moves the focus. */
  let openedView: Element | undefined;
  /** The element in `openedView` that `moveFocus` has focused. */
  let focusedElement: Element | null | undefined;
  let isFirstPage = true;

  const listen = (event: string, react: (view: Element) => void) =>
    document.addEventListener(event, ({ target }) => react(target as Element), true);

  listen('ionViewWillLeave', (view) => {
    isFirstPage = false;
    if (view.contains(document.activeElement)) lastFocusedByView.set(view, document.activeElement!);
  });
  listen('ionViewDidEnter', (view) => {
    const isPage = !view.closest(overlaySelector);
    // The tabs are a page that contains other pages. The visible one of these counts.
    if (isPage) page = view.querySelector('.ion-page:not(.ion-page-hidden)') ?? view;
    else lastDialog = view;
    openedView = isPage && isFirstPage ? undefined : view;
    focusedElement = undefined;
    moveFocus();
  });
  afterEveryRender(moveFocus);

  function moveFocus(): void {
    const title = headingText(page?.querySelector('h1')) || appName;
    if (document.title !== title) document.title = title;
    if (lastDialog?.isConnected) setDialogNames(lastDialog, labels.find('name.resize'));
    if (!openedView || isCovered(openedView)) return;
    const { activeElement } = document;
    if (focusedElement?.isConnected ? focusedElement !== activeElement : openedView.contains(activeElement)) {
      openedView = undefined;
    } else if (!focusedElement?.isConnected) {
      const lastFocused = lastFocusedByView.get(openedView);
      focusedElement = lastFocused?.isConnected
        ? lastFocused
        : (openedView.querySelector('ion-searchbar.lead input') ?? openedView.querySelector('h1, h2'));
      if (focusedElement) focus(focusedElement as HTMLElement);
    }
  }
}

const headingText = (heading?: Element | null) => heading?.textContent.trim() ?? '';

/** Names the dialog after its heading, and names the handle above it, for which Ionic has only an English name. */
function setDialogNames(view: Element, handleName?: string): void {
  const dialog = view.closest('ion-modal')?.shadowRoot?.querySelector('[role=dialog]:not([aria-label])');
  const name = dialog && headingText(view.querySelector('h1, h2'));
  const handle = view.closest('ion-modal')?.shadowRoot?.querySelector('.modal-handle');
  if (handle && handleName) handle.ariaLabel = handleName;
  if (name) dialog.setAttribute('aria-label', name);
}

/** True if the focus is in another overlay, above this page or modal. */
function isCovered(view: Element): boolean {
  const overlay = document.activeElement?.closest(overlaySelector);
  return !!overlay && !overlay.contains(view);
}

export function focus(target: HTMLElement): void {
  const inner = target.shadowRoot?.querySelector<HTMLElement>('button, input') ?? target;
  if (/^(H\d|MAIN)$/.test(target.tagName)) target.tabIndex = -1;
  inner.focus({ preventScroll: true });
}
