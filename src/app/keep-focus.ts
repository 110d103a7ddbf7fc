import { afterEveryRender } from '@angular/core';
import { topOverlay } from '../utility/pages/overlays.ts';
import { focus } from './headings.ts';
import { isVisible } from './is-visible.ts';

const controlSelector = 'button, a[href], input, textarea, ion-button, summary, [tabindex="0"]';
const dialogSelector = 'ion-modal, ion-alert, ion-action-sheet, ion-popover';

/** A control that has had the focus, with everything that is needed to find another one if it is removed. */
interface FocusedPlace {
  control: HTMLElement;
  /** The dialog that contains the control; null if it is on the page. */
  dialog: Element | null;
  page: Element | null;
  /** The control and its parents up to `main`, each with its position among its siblings. */
  positions: { element: Element; index: number }[];
}

/**
 * Restores a lost focus for customers who use a keyboard. A button that is disabled while its action runs gets the
 * focus back when it is enabled again, also if its action has opened a dialog. If a button is replaced by another one,
 * that one gets the focus. If a button is removed together with its entry in a list, the same button of the next entry
 * gets the focus, or of the previous entry if there is no next one. If there is no such button, the nearest other
 * control gets the focus, or else the page's `main` element.
 */
export function keepFocus(): void {
  let usesKeyboard = false;
  let lastKey = '';
  /** The last focused control of the page, and then of each dialog above it. */
  let places: FocusedPlace[] = [];
  /** The element that has the focus for now, because the last focused one is disabled or removed. */
  let temporaryFocus: HTMLElement | undefined;

  const remember = (control: HTMLElement) => {
    temporaryFocus = undefined;
    const dialog = control.closest(dialogSelector);
    const index = dialog ? places.findIndex((place) => place.dialog === dialog) : 0;
    if (index >= 0) places = places.slice(0, index);
    places.push(locate(control, dialog));
  };
  const listen = (name: string, react: (target: HTMLElement, event: Event) => void) =>
    document.addEventListener(name, (event) => react(event.target as HTMLElement, event), true);

  listen('pointerdown', () => (usesKeyboard = false));
  listen('keydown', (target, event) => {
    usesKeyboard = true;
    lastKey = (event as KeyboardEvent).key;
    if (target === temporaryFocus) remember(target); // the customer has started to use this element
  });
  listen('focusin', (target) => target !== temporaryFocus && remember(target));
  // If a customer closes the phone's keyboard, or sends a form with it, the field must not get the focus back, because
  // the keyboard would open again. Nor must a control that the customer has left with the Tab key: behind the last
  // control of the page, the focus goes to the browser's own buttons.
  listen('focusout', (target) =>
    queueMicrotask(() => {
      const isField = target.matches('input, textarea') && target.isConnected;
      const hasClosedKeyboard = isField && (isReady(target) || matchMedia('(pointer: coarse)').matches);
      const hasLeft = lastKey === 'Tab' && isReady(target);
      if ((hasClosedKeyboard || hasLeft) && target === places.at(-1)?.control && !hasFocus()) places.pop();
    }),
  );
  afterEveryRender(restoreFocus);
  // The page doesn't always render after a dialog has closed. Ionic removes the dialog after this event.
  for (const kind of ['ActionSheet', 'Alert', 'Modal', 'Popover']) {
    listen(`ion${kind}DidDismiss`, () => setTimeout(restoreFocus));
  }

  function restoreFocus(): void {
    if (!usesKeyboard) return;
    while (places.at(-1)?.dialog?.isConnected === false) places.pop();
    const place = places.at(-1);
    if (!place) return;
    const { control } = place;
    const { activeElement } = document;
    if (activeElement === control && isReady(control)) {
      places[places.length - 1] = locate(control, place.dialog); // it may have moved
      return;
    }
    if (hasFocus() && activeElement !== control && activeElement !== temporaryFocus) return;
    const target = control.isConnected ? (isReady(control) ? control : otherButton(control)) : findReplacement(place);
    if (!target || !isVisible(target) || target === activeElement || isBehindOverlay(target)) return;
    if (target !== control) temporaryFocus = target;
    focusWhenRendered(target);
  }
}

/** An Ionic button that is new or was disabled can take the focus only after it has rendered, some frames later. */
function focusWhenRendered(target: HTMLElement, remainingFrames = 10): void {
  focus(target);
  if (!hasFocus() && remainingFrames)
    requestAnimationFrame(() => hasFocus() || focusWhenRendered(target, remainingFrames - 1));
}

function locate(control: HTMLElement, dialog: Element | null): FocusedPlace {
  const positions: FocusedPlace['positions'] = [];
  for (let element: Element | null = control; element; element = element.parentElement) {
    positions.push({ element, index: [...(element.parentElement?.children ?? [])].indexOf(element) });
    if (element.matches('main, .ion-page')) break;
  }
  return { control, dialog, page: control.closest('.ion-page'), positions };
}

function findReplacement({ control, page, positions }: FocusedPlace): HTMLElement | undefined {
  const lastRemovedIndex = positions.findLastIndex(({ element }) => !element.isConnected);
  const remaining = positions.slice(lastRemovedIndex + 1).map(({ element }) => element);
  // When a list becomes empty, some pages replace their whole `main` element.
  const start = page?.querySelector('main') ?? page?.querySelector('h1');
  if (!remaining.length && start) remaining.push(start);
  if (!remaining.length) return undefined;
  const { children } = remaining[0];
  const neighbour = children[positions[lastRemovedIndex].index] ?? children[children.length - 1];
  // A spinner in its place means that the control, or another one, comes when the action has ended.
  if (neighbour && findAll(neighbour, 'app-button-spinner').length) return undefined;
  const sameControl =
    neighbour &&
    findAll(neighbour, control.localName).find((other) => other.className === control.className && isReady(other));
  if (sameControl) return sameControl;
  for (const element of [neighbour, ...remaining]) {
    const nearest = element && findAll(element, controlSelector).find(isReady);
    if (nearest) return nearest;
  }
  return remaining.at(-1) as HTMLElement;
}

/** Finds the element itself, too, if the selector matches it. */
const findAll = (element: Element, selector: string): HTMLElement[] => [
  ...(element.matches(selector) ? [element as HTMLElement] : []),
  ...element.querySelectorAll<HTMLElement>(selector),
];

const hasFocus = () => !!document.activeElement && document.activeElement !== document.body;

const isReady = (control: HTMLElement) =>
  !(control as HTMLButtonElement).disabled && !control.closest('[inert]') && isVisible(control);

/** The other button of a pair, such as "+" if "−" is disabled. */
const otherButton = (control: HTMLElement) =>
  [...(control.closest('.stepper')?.querySelectorAll<HTMLElement>('button') ?? [])].find(isReady);

function isBehindOverlay(element: Element): boolean {
  const overlay = topOverlay();
  return !!overlay && !overlay.contains(element);
}
