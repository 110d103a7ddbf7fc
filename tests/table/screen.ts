import type { Watched } from './watch.ts';

/** What a customer meets on the screen, as plain facts. */
export interface Screen {
  path: string;
  /** Texts and the names of pictures, fields and buttons, each once, with the messages that lie over the page. */
  texts: string[];
  /** Texts and controls that end beyond the screen or are cut off at its side. */
  cut: string[];
  /** Texts and controls under the phone's clock or in its home bar, from where nothing scrolls them away. */
  underBars: string[];
  /** Names that several buttons share. */
  alike: string[];
  /** Fields whose border can hardly be seen. */
  faint: string[];
  /** Amounts that go on in the next line. */
  broken: string[];
  /** Texts that run over the border of what they stand in. */
  spilt: string[];
  /** What still moves, though less motion is wanted. */
  moving: string[];
  /** What still says "wait". */
  waiting: string[];
  /** Sections that say that there is nothing. */
  empty: string[];
  buttons: string[];
  isModal: boolean;
  /** The focused element, when it lies in front. */
  focus: string;
}

/** Reads what lies in front: the topmost modal or question, else the page. Runs in the browser. */
export function readScreen(): Screen {
  const shows = (element: Element) =>
    element.checkVisibility({ contentVisibilityAuto: true, opacityProperty: true, visibilityProperty: true });
  const all = (selector: string, within: ParentNode = document) =>
    [...within.querySelectorAll<HTMLElement>(selector)].filter(shows);
  const once = (texts: (string | null | undefined)[]) => [
    ...new Set(texts.map((text) => text?.replace(/\s+/g, ' ').trim() ?? '').filter(Boolean)),
  ];
  const words = (element: Element) => element.textContent.replace(/\s+/g, ' ').trim().slice(0, 60);

  const front = (globalThis as unknown as Watched).front();

  /** What names a language of its own, such as a text that exists in one only, is no part of the page's. */
  const isForeign = (element: Element) =>
    element.closest<HTMLElement>('[lang]')!.lang !== document.documentElement.lang;
  const written: { text: string; box: DOMRect; parent: Element }[] = [];
  const walker = document.createTreeWalker(front, NodeFilter.SHOW_TEXT);
  const range = document.createRange();
  while (walker.nextNode()) {
    const { currentNode: node } = walker;
    const parent = node.parentElement!;
    if (!node.nodeValue?.trim() || !shows(parent)) continue;
    range.setStart(node, node.nodeValue.search(/\S/)); // blanks hang over the end of a line
    range.setEnd(node, node.nodeValue.trimEnd().length);
    written.push({ text: node.nodeValue, box: range.getBoundingClientRect(), parent });
  }

  /** Whether a box leaves the screen or the part of it that its ancestors show. What scrolls sideways may. */
  const isCut = (box: DOMRect, element: Element) => {
    for (let at: Element | null = element; at && at !== document.body; at = at.parentElement) {
      const { clipPath, overflowX, textOverflow } = getComputedStyle(at);
      if (clipPath !== 'none' || textOverflow === 'ellipsis') return false;
      if (['auto', 'scroll'].includes(overflowX) && at.scrollWidth > at.clientWidth && at.tagName !== 'MAIN')
        return false;
      if (overflowX === 'visible') continue;
      const { left, right } = at.getBoundingClientRect();
      if (box.right > right + 1 || box.left < left - 1) return true;
    }
    return box.right > innerWidth + 1 || box.left < -1;
  };

  /** The next element around, also through the shadows of the kit's parts. */
  const around = (element: Element) =>
    element.assignedSlot ?? element.parentElement ?? (element.getRootNode() as ShadowRoot).host;
  const style = getComputedStyle(document.documentElement);
  const [clock, homeBar] = ['top', 'bottom'].map((side) =>
    parseFloat(style.getPropertyValue(`--safe-area-inset-${side}`)),
  );
  const isUnderBar = ({ bottom, height, top }: DOMRect, element: Element) => {
    if (!height) return false;
    for (let at: Element | null = element; at && at !== document.body; at = around(at)) {
      const { clipPath, overflowY, position } = getComputedStyle(at);
      if (clipPath !== 'none') return false;
      if (['auto', 'scroll'].includes(overflowY)) {
        const port = at.getBoundingClientRect();
        top = Math.max(top + at.scrollTop, port.top);
        bottom = Math.min(bottom - (at.scrollHeight - at.clientHeight - at.scrollTop), port.bottom);
      }
      if (position === 'fixed') break;
    }
    return top < clock - 1 || bottom > innerHeight - homeBar + 1;
  };
  /** How strongly two colours differ, from 1 to 21. */
  const contrast = (...colours: string[]) => {
    const [dark, light] = colours
      .map((colour) => {
        const [r, g, b] = colour.match(/[\d.]+/g)!.map((part) => {
          const share = Number(part) / 255;
          return share <= 0.04045 ? share / 12.92 : ((share + 0.055) / 1.055) ** 2.4;
        });
        return 0.2126 * r + 0.7152 * g + 0.0722 * b;
      })
      .sort((one, other) => one - other);
    return (light + 0.05) / (dark + 0.05);
  };
  const isFaint = (field: Element) => {
    const { backgroundColor, borderTopColor, borderTopWidth } = getComputedStyle(field);
    return parseFloat(borderTopWidth) > 0 && contrast(borderTopColor, backgroundColor) < 3;
  };
  /** What a screen reader says of a control. */
  const nameOf = (one: Element) => {
    const told = (attribute: string) =>
      (one.getAttribute(attribute)?.split(' ') ?? []).map((id) => words(document.getElementById(id) ?? one));
    const label = one.getAttribute('aria-label') ?? (told('aria-labelledby').join(' ') || words(one));
    return [label, ...told('aria-describedby')].join(' ');
  };
  /** The same thing may stand in several rows that scroll sideways, and lead to the same place. */
  const kinOf = (one: Element) => one.closest('.shelf') ?? front;

  /** What scrolls sideways, or ends in dots, keeps the rest to itself. */
  const isRolling = (element: Element) => {
    for (let at: Element | null = element; at && !at.matches(frames); at = at.parentElement) {
      const { clipPath, overflowX, textOverflow } = getComputedStyle(at);
      if (clipPath !== 'none' || textOverflow === 'ellipsis' || ['auto', 'scroll'].includes(overflowX)) return true;
    }
    return false;
  };
  const frames = '.panel, .field, .chooser, .seek, .box, .pill, .chip, .badge, .add, .state, .ticket, .note, .slip';

  const controls = all('button, a[href], input, textarea, [role=button], ion-button', front);
  const named = all('[aria-label], [placeholder], [alt], [title]', front);
  const { activeElement: focused } = document;
  return {
    path: location.pathname,
    texts: once([
      ...all('ion-toast').map((toast) => String((toast as HTMLIonToastElement).message)),
      ...written.filter(({ parent }) => !isForeign(parent)).map(({ text }) => text),
      ...named
        .filter((one) => !isForeign(one))
        .flatMap((one) => ['aria-label', 'placeholder', 'alt', 'title'].map((name) => one.getAttribute(name))),
    ]),
    cut: once([
      ...written.filter(({ box, parent }) => isCut(box, parent)).map(({ text }) => text),
      ...controls
        .filter((one) => isCut(one.getBoundingClientRect(), one.parentElement!))
        .map((one) => one.getAttribute('aria-label') ?? (words(one) || one.outerHTML.slice(0, 80))),
    ]),
    underBars: once([
      ...written.filter(({ box, parent }) => isUnderBar(box, parent)).map(({ text }) => text),
      ...controls
        .filter((one) => isUnderBar(one.getBoundingClientRect(), one))
        .map((one) => one.getAttribute('aria-label') ?? (words(one) || one.outerHTML.slice(0, 80))),
    ]),
    alike: once(
      all('button:not([role=radio]), ion-button', front)
        .filter((one) => one.tabIndex >= 0 && !one.closest('[aria-hidden=true]'))
        .map((one) => ({ name: nameOf(one), kin: kinOf(one) }))
        .filter(({ kin, name }, at, rest) => rest.findIndex((one) => one.name === name && one.kin === kin) !== at)
        .map(({ name }) => name),
    ),
    faint: once(
      all('.field:not(:disabled, :has(:disabled)), .chooser:enabled, .attach', front)
        .filter(isFaint)
        .map((one) => one.outerHTML.slice(0, 80)),
    ),
    broken: once(
      written
        .filter(
          ({ box, parent, text }) =>
            /^[\s$€£-]*[\d.,]+\s*$/.test(text) && box.height > 1.9 * parseFloat(getComputedStyle(parent).lineHeight),
        )
        .map(({ text }) => text),
    ),
    spilt: once(
      written
        .filter(({ box, parent }) => {
          if (isRolling(parent)) return false;
          const around = parent.closest(frames)?.getBoundingClientRect();
          return (
            around && (box.left < around.left - 1 || box.right > around.right + 1 || box.bottom > around.bottom + 2)
          );
        })
        .map(({ text }) => text),
    ),
    moving: once(
      document
        .getAnimations()
        .filter(({ playState }) => playState === 'running')
        .map(({ effect }) => (effect as KeyframeEffect).target!.outerHTML.slice(0, 80)),
    ),
    waiting: once(
      [...all('ion-skeleton-text, app-button-spinner, [aria-busy=true]', front), ...all('ion-loading, .starting')].map(
        (one) => `<${one.localName}> in <${one.parentElement?.localName}>`,
      ),
    ),
    empty: once(all('.empty:not(.gate *)', front).map(words)),
    buttons: once(
      controls
        .filter((one) => !(one as HTMLButtonElement).disabled)
        .map((one) => one.getAttribute('aria-label') ?? (words(one) || one.localName)),
    ),
    isModal: !front.matches('.ion-page'),
    focus: !focused || !front.contains(focused) ? '' : `<${focused.localName}> ${words(focused)}`,
  };
}
