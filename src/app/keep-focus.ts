import { afterEveryRender } from '@angular/core';
import { topOverlay } from '../utility/pages/overlays.ts';
import { focus } from './headings.ts';

const controls = 'button, a[href], input, textarea, ion-button, summary, [tabindex="0"]';

/**
 * Restores a lost focus for customers who use a keyboard. If the focused button is disabled while its action runs, it
 * gets the focus back when it is enabled again. If the focused button is removed together with its entry in a list, the
 * same button of the next entry gets the focus, or of the last entry. If there is none, the nearest other control gets
 * it, or the page's `main` element.
 */
export function keepFocus(): void {
  let isByKeyboard = false;
  let last: HTMLElement | undefined;
  /** The last focused element and the elements around it, each with its position in its parent. */
  let positions: { part: Element; at: number }[] = [];
  let page: Element | null = null;
  /** The element that has got the focus instead of `last`, because `last` is disabled or removed. */
  let temporaryFocus: HTMLElement | undefined;

  const remember = (control: HTMLElement) => {
    temporaryFocus = undefined;
    last = control;
    notePositions();
  };
  const listen = (event: string, react: (target: HTMLElement) => void) =>
    document.addEventListener(event, ({ target }) => react(target as HTMLElement), true);

  listen('pointerdown', () => (isByKeyboard = false));
  listen('keydown', (target) => {
    isByKeyboard = true;
    if (target === temporaryFocus) remember(target); // the customer continues from here
  });
  listen('focusin', (target) => target !== temporaryFocus && remember(target));
  // If a customer closes the phone's keyboard, the field must not get the focus back, because the keyboard would open
  // again.
  listen('focusout', (target) =>
    queueMicrotask(() => {
      if (target === last && target.isConnected && isReady(target) && !hasFocus()) last = undefined;
    }),
  );
  afterEveryRender(restoreFocus);

  function notePositions(): void {
    positions = [];
    page = last!.closest('.ion-page');
    for (let part: Element | null = last!; part; part = part.parentElement) {
      positions.push({ part, at: [...(part.parentElement?.children ?? [])].indexOf(part) });
      if (part.matches('main, .ion-page')) break;
    }
  }

  function restoreFocus(): void {
    if (!isByKeyboard || !last) return;
    const { activeElement } = document;
    if (activeElement === last && isReady(last)) return notePositions(); // rendering can change its position
    if (hasFocus() && activeElement !== last && activeElement !== temporaryFocus) return;
    const goal = last.isConnected ? (isReady(last) ? last : neighbour(last)) : replacement();
    if (!goal?.checkVisibility() || goal === activeElement || isBehind(goal)) return;
    if (goal !== last) temporaryFocus = goal;
    focus(goal);
    // A new Ionic button can take the focus only after it has rendered.
    if (!hasFocus()) requestAnimationFrame(() => hasFocus() || focus(goal));
  }

  function replacement(): HTMLElement | undefined {
    const lastRemoved = positions.findLastIndex(({ part }) => !part.isConnected);
    const remaining = positions.slice(lastRemoved + 1).map(({ part }) => part);
    const main = page?.querySelector('main');
    // When a list becomes empty, some pages replace their whole `main` element.
    if (!remaining.length && main) remaining.push(main);
    if (!remaining.length) return undefined;
    const { children } = remaining[0];
    const next = children[positions[lastRemoved].at] ?? children[children.length - 1];
    const sameControl = [...(next?.querySelectorAll<HTMLElement>(last!.localName) ?? [])].find(
      (control) => control.className === last!.className && isReady(control),
    );
    if (sameControl) return sameControl;
    for (const part of [next, ...remaining]) {
      const control = part && [...part.querySelectorAll<HTMLElement>(controls)].find(isReady);
      if (control) return control;
    }
    return remaining.at(-1) as HTMLElement;
  }
}

const hasFocus = () => !!document.activeElement && document.activeElement !== document.body;

const isReady = (control: HTMLElement) => !(control as HTMLButtonElement).disabled && control.checkVisibility();

/** The other button of a pair, such as "+" if "−" is disabled. */
const neighbour = (control: HTMLElement) =>
  [...(control.closest('.stepper')?.querySelectorAll<HTMLElement>('button') ?? [])].find(isReady);

function isBehind(element: Element): boolean {
  const overlay = topOverlay();
  return !!overlay && !overlay.contains(element);
}
