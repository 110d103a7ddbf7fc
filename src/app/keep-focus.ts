import { afterEveryRender } from '@angular/core';
import { topOverlay } from '../utility/pages/overlays.ts';
import { focus } from './headings.ts';

const controlSelector = 'button, a[href], input, textarea, ion-button, summary, [tabindex="0"]';

/**
 * Restores a lost focus for customers who use a keyboard. A button that is disabled while its action runs gets the
 * focus back when it is enabled again. If a button is removed together with its entry in a list, the same button of the
 * next entry gets the focus, or of the previous entry if there is no next one. If there is no such button, the nearest
 * other control gets the focus, or else the page's `main` element.
 */
export function keepFocus(): void {
  let usesKeyboard = false;
  let lastFocused: HTMLElement | undefined;
  /** The last focused element and its parents up to `main`, each with its position among its siblings. */
  let positions: { element: Element; index: number }[] = [];
  let page: Element | null = null;
  /** The element that has the focus for now, because `lastFocused` is disabled or removed. */
  let temporaryFocus: HTMLElement | undefined;

  const remember = (control: HTMLElement) => {
    temporaryFocus = undefined;
    lastFocused = control;
    storePositions();
  };
  const listen = (event: string, react: (target: HTMLElement) => void) =>
    document.addEventListener(event, ({ target }) => react(target as HTMLElement), true);

  listen('pointerdown', () => (usesKeyboard = false));
  listen('keydown', (target) => {
    usesKeyboard = true;
    if (target === temporaryFocus) remember(target); // the customer has started to use this element
  });
  listen('focusin', (target) => target !== temporaryFocus && remember(target));
  // If a customer closes the phone's keyboard, the field must not get the focus back, because the keyboard would open
  // again.
  listen('focusout', (target) =>
    queueMicrotask(() => {
      if (target === lastFocused && target.isConnected && isReady(target) && !hasFocus()) lastFocused = undefined;
    }),
  );
  afterEveryRender(restoreFocus);

  function storePositions(): void {
    positions = [];
    page = lastFocused!.closest('.ion-page');
    for (let element: Element | null = lastFocused!; element; element = element.parentElement) {
      positions.push({ element, index: [...(element.parentElement?.children ?? [])].indexOf(element) });
      if (element.matches('main, .ion-page')) break;
    }
  }

  function restoreFocus(): void {
    if (!usesKeyboard || !lastFocused) return;
    const { activeElement } = document;
    if (activeElement === lastFocused && isReady(lastFocused)) return storePositions(); // it may have moved
    if (hasFocus() && activeElement !== lastFocused && activeElement !== temporaryFocus) return;
    const target = lastFocused.isConnected
      ? isReady(lastFocused)
        ? lastFocused
        : otherButton(lastFocused)
      : findReplacement();
    if (!target?.checkVisibility() || target === activeElement || isBehindOverlay(target)) return;
    if (target !== lastFocused) temporaryFocus = target;
    focus(target);
    // A new Ionic button can take the focus only after it has rendered.
    if (!hasFocus()) requestAnimationFrame(() => hasFocus() || focus(target));
  }

  function findReplacement(): HTMLElement | undefined {
    const lastRemovedIndex = positions.findLastIndex(({ element }) => !element.isConnected);
    const remaining = positions.slice(lastRemovedIndex + 1).map(({ element }) => element);
    const main = page?.querySelector('main');
    // When a list becomes empty, some pages replace their whole `main` element.
    if (!remaining.length && main) remaining.push(main);
    if (!remaining.length) return undefined;
    const { children } = remaining[0];
    const neighbour = children[positions[lastRemovedIndex].index] ?? children[children.length - 1];
    const sameControl = [...(neighbour?.querySelectorAll<HTMLElement>(lastFocused!.localName) ?? [])].find(
      (control) => control.className === lastFocused!.className && isReady(control),
    );
    if (sameControl) return sameControl;
    for (const element of [neighbour, ...remaining]) {
      const control = element && [...element.querySelectorAll<HTMLElement>(controlSelector)].find(isReady);
      if (control) return control;
    }
    return remaining.at(-1) as HTMLElement;
  }
}

const hasFocus = () => !!document.activeElement && document.activeElement !== document.body;

const isReady = (control: HTMLElement) => !(control as HTMLButtonElement).disabled && control.checkVisibility();

/** The other button of a pair, such as "+" if "−" is disabled. */
const otherButton = (control: HTMLElement) =>
  [...(control.closest('.stepper')?.querySelectorAll<HTMLElement>('button') ?? [])].find(isReady);

function isBehindOverlay(element: Element): boolean {
  const overlay = topOverlay();
  return !!overlay && !overlay.contains(element);
}
