import { afterEveryRender } from '@angular/core';
import { topOverlay } from '../utility/pages/overlays.ts';
import { focus } from './headings.ts';

const controls = 'button, a[href], input, textarea, ion-button, summary, [tabindex="0"]';

/**
 * A control that is switched off while it works, or that goes with its entry, drops the focus, and the keyboard would
 * begin again at the top of the page. So it comes back as soon as the control takes it, or goes on to what has taken its
 * place: the next entry, else the last one, else the field or the part of the page around it.
 */
export function keepFocus(): void {
  let isByKeyboard = false;
  let last: HTMLElement | undefined;
  /** Where it stood: itself and what it is part of, each with its place among its neighbours. */
  let trail: { part: Element; at: number }[] = [];
  let page: Element | null = null;
  /** Has the focus until the right one can take it. */
  let standIn: HTMLElement | undefined;

  const settle = (control: HTMLElement) => {
    standIn = undefined;
    last = control;
    note();
  };
  const listen = (event: string, react: (target: HTMLElement) => void) =>
    document.addEventListener(event, ({ target }) => react(target as HTMLElement), true);

  listen('pointerdown', () => (isByKeyboard = false));
  listen('keydown', (target) => {
    isByKeyboard = true;
    if (target === standIn) settle(target); // somebody goes on from there
  });
  listen('focusin', (target) => target !== standIn && settle(target));
  // Whoever puts away the keyboard of a phone does not want it back.
  listen('focusout', (target) =>
    queueMicrotask(() => {
      if (target === last && target.isConnected && isReady(target) && !hasFocus()) last = undefined;
    }),
  );
  afterEveryRender(follow);

  function note(): void {
    trail = [];
    page = last!.closest('.ion-page');
    for (let part: Element | null = last!; part; part = part.parentElement) {
      trail.push({ part, at: [...(part.parentElement?.children ?? [])].indexOf(part) });
      if (part.matches('main, .ion-page')) break;
    }
  }

  function follow(): void {
    if (!isByKeyboard || !last) return;
    const { activeElement } = document;
    if (activeElement === last && isReady(last)) return note(); // its neighbours may have changed
    if (hasFocus() && activeElement !== last && activeElement !== standIn) return;
    const goal = last.isConnected ? (isReady(last) ? last : neighbour(last)) : successor();
    if (!goal?.checkVisibility() || goal === activeElement || isBehind(goal)) return;
    if (goal !== last) standIn = goal;
    focus(goal);
    // A button of the kit that has just come is still empty, and takes nothing.
    if (!hasFocus()) requestAnimationFrame(() => hasFocus() || focus(goal));
  }

  function successor(): HTMLElement | undefined {
    const gone = trail.findLastIndex(({ part }) => !part.isConnected);
    const around = trail.slice(gone + 1).map(({ part }) => part);
    const main = page?.querySelector('main');
    if (!around.length && main) around.push(main); // an emptied list may take all around it along
    if (!around.length) return undefined;
    const { children } = around[0];
    const next = children[trail[gone].at] ?? children[children.length - 1];
    const alike = [...(next?.querySelectorAll<HTMLElement>(last!.localName) ?? [])].find(
      (control) => control.className === last!.className && isReady(control),
    );
    if (alike) return alike;
    for (const part of [next, ...around]) {
      const control = part && [...part.querySelectorAll<HTMLElement>(controls)].find(isReady);
      if (control) return control;
    }
    return around.at(-1) as HTMLElement;
  }
}

const hasFocus = () => !!document.activeElement && document.activeElement !== document.body;

const isReady = (control: HTMLElement) => !(control as HTMLButtonElement).disabled && control.checkVisibility();

/** The other half of a pair, such as "one more" where there can't be less. */
const neighbour = (control: HTMLElement) =>
  [...(control.closest('.stepper')?.querySelectorAll<HTMLElement>('button') ?? [])].find(isReady);

function isBehind(element: Element): boolean {
  const overlay = topOverlay();
  return !!overlay && !overlay.contains(element);
}
