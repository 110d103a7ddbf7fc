import type { BrowserState } from './watch.ts';

/** The facts about a page that the checks need. */
export interface Screen {
  path: string;
  /**
   * All texts and the names of pictures, fields and buttons, without duplicates. Short messages above the page are
   * included.
   */
  texts: string[];
  /** Texts and controls that are cut off at the left or right. */
  cut: string[];
  /** Texts and controls that are covered by the phone's status bar or home bar, and can't be scrolled out of there. */
  underBars: string[];
  /** Names that more than one button has. */
  sharedNames: string[];
  /** Fields whose border has too little contrast. */
  faintFields: string[];
  /** Fields for typing whose letters are smaller than 16 pixels: iPhones enlarge the whole page for them. */
  smallFields: string[];
  /** Amounts that are broken into two lines. */
  brokenAmounts: string[];
  /** Texts that are larger than the box around them. */
  overflowing: string[];
  /** Elements that are animated, although the device asks for less motion. */
  moving: string[];
  /** Placeholders and spinners that are still shown. */
  waiting: string[];
  /** The texts that say that there is nothing to show. */
  empty: string[];
  buttons: string[];
  isModal: boolean;
  /** The focused element, if it is on the visible page or modal. */
  focus: string;
}

/** Reads the facts about the topmost modal or dialog, or else the visible page. Runs in the browser. */
export function readScreen(): Screen {
  const isVisible = (element: Element) =>
    element.checkVisibility({ contentVisibilityAuto: true, opacityProperty: true, visibilityProperty: true });
  const all = (selector: string, within: ParentNode = document) =>
    [...within.querySelectorAll<HTMLElement>(selector)].filter(isVisible);
  const withoutDuplicates = (texts: (string | null | undefined)[]) => [
    ...new Set(texts.map((text) => text?.replace(/\s+/g, ' ').trim() ?? '').filter(Boolean)),
  ];
  const words = (element: Element) => element.textContent.replace(/\s+/g, ' ').trim().slice(0, 60);

  const front = (globalThis as unknown as BrowserState).front();

  /** Whether an element is marked with another language than the page, as texts that exist in one language only. */
  const isForeign = (element: Element) =>
    element.closest<HTMLElement>('[lang]')!.lang !== document.documentElement.lang;
  const writtenTexts: { text: string; box: DOMRect; parent: Element }[] = [];
  const walker = document.createTreeWalker(front, NodeFilter.SHOW_TEXT);
  const range = document.createRange();
  while (walker.nextNode()) {
    const { currentNode: node } = walker;
    const parent = node.parentElement!;
    if (!node.nodeValue?.trim() || !isVisible(parent)) continue;
    range.setStart(node, node.nodeValue.search(/\S/)); // blanks at the end of a line don't count
    range.setEnd(node, node.nodeValue.trimEnd().length);
    writtenTexts.push({ text: node.nodeValue, box: range.getBoundingClientRect(), parent });
  }

  /** Whether a box is cut off by the screen or by an element around it. Elements that scroll sideways are left out. */
  const isCut = (box: DOMRect, element: Element) => {
    for (
      let ancestor: Element | null = element;
      ancestor && ancestor !== document.body;
      ancestor = ancestor.parentElement
    ) {
      const { clipPath, overflowX, textOverflow } = getComputedStyle(ancestor);
      if (clipPath !== 'none' || textOverflow === 'ellipsis') return false;
      if (
        ['auto', 'scroll'].includes(overflowX) &&
        ancestor.scrollWidth > ancestor.clientWidth &&
        ancestor.tagName !== 'MAIN'
      )
        return false;
      if (overflowX === 'visible') continue;
      const { left, right } = ancestor.getBoundingClientRect();
      if (box.right > right + 1 || box.left < left - 1) return true;
    }
    return box.right > innerWidth + 1 || box.left < -1;
  };

  /** The parent element, also across shadow roots. */
  const parentOf = (element: Element) =>
    element.assignedSlot ?? element.parentElement ?? (element.getRootNode() as ShadowRoot).host;
  const style = getComputedStyle(document.documentElement);
  const [statusBar, homeBar] = ['top', 'bottom'].map((side) =>
    parseFloat(style.getPropertyValue(`--safe-area-inset-${side}`)),
  );
  const isUnderBar = ({ bottom, height, top }: DOMRect, element: Element) => {
    if (!height) return false;
    for (
      let ancestor: Element | null = element;
      ancestor && ancestor !== document.body;
      ancestor = parentOf(ancestor)
    ) {
      const { clipPath, overflowY, position } = getComputedStyle(ancestor);
      if (clipPath !== 'none') return false;
      if (['auto', 'scroll'].includes(overflowY)) {
        const scrollArea = ancestor.getBoundingClientRect();
        top = Math.max(top + ancestor.scrollTop, scrollArea.top);
        bottom = Math.min(
          bottom - (ancestor.scrollHeight - ancestor.clientHeight - ancestor.scrollTop),
          scrollArea.bottom,
        );
      }
      if (position === 'fixed') break;
    }
    return top < statusBar - 1 || bottom > innerHeight - homeBar + 1;
  };
  /** The contrast ratio of two colours, from 1 to 21. */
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
  /** The name and description of a control that a screen reader reads. */
  const nameOf = (one: Element) => {
    const textsOf = (attribute: string) =>
      (one.getAttribute(attribute)?.split(' ') ?? []).map((id) => words(document.getElementById(id) ?? one));
    const label = one.getAttribute('aria-label') ?? (textsOf('aria-labelledby').join(' ') || words(one));
    return [label, ...textsOf('aria-describedby')].join(' ');
  };
  /** Buttons in different rows may have the same name, as one product can be in several rows. */
  const rowOf = (one: Element) => one.closest('.shelf') ?? front;

  /** Whether the text is inside an element that scrolls sideways or cuts its text with dots. */
  const isScrollable = (element: Element) => {
    for (
      let ancestor: Element | null = element;
      ancestor && !ancestor.matches(frames);
      ancestor = ancestor.parentElement
    ) {
      const { clipPath, overflowX, textOverflow } = getComputedStyle(ancestor);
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
    texts: withoutDuplicates([
      ...all('ion-toast').map((toast) => String((toast as HTMLIonToastElement).message)),
      ...writtenTexts.filter(({ parent }) => !isForeign(parent)).map(({ text }) => text),
      ...named
        .filter((item) => !isForeign(item))
        .flatMap((item) => ['aria-label', 'placeholder', 'alt', 'title'].map((name) => item.getAttribute(name))),
    ]),
    cut: withoutDuplicates([
      ...writtenTexts.filter(({ box, parent }) => isCut(box, parent)).map(({ text }) => text),
      ...controls
        .filter((item) => isCut(item.getBoundingClientRect(), item.parentElement!))
        .map((item) => item.getAttribute('aria-label') ?? (words(item) || item.outerHTML.slice(0, 80))),
    ]),
    underBars: withoutDuplicates([
      ...writtenTexts.filter(({ box, parent }) => isUnderBar(box, parent)).map(({ text }) => text),
      ...controls
        .filter((item) => isUnderBar(item.getBoundingClientRect(), item))
        .map((item) => item.getAttribute('aria-label') ?? (words(item) || item.outerHTML.slice(0, 80))),
    ]),
    sharedNames: withoutDuplicates(
      all('button:not([role=radio]), ion-button', front)
        .filter((item) => item.tabIndex >= 0 && !item.closest('[aria-hidden=true]'))
        .map((item) => ({ name: nameOf(item), row: rowOf(item) }))
        .filter(
          ({ row, name }, index, rest) => rest.findIndex((item) => item.name === name && item.row === row) !== index,
        )
        .map(({ name }) => name),
    ),
    faintFields: withoutDuplicates(
      all('.field:not(:disabled, :has(:disabled)), .chooser:enabled, .attach', front)
        .filter(isFaint)
        .map((item) => item.outerHTML.slice(0, 80)),
    ),
    smallFields: withoutDuplicates(
      all('input:not([type=checkbox], [type=radio], [type=range]):enabled, textarea:enabled', front)
        .filter((item) => parseFloat(getComputedStyle(item).fontSize) < 16)
        .map((item) => item.outerHTML.slice(0, 80)),
    ),
    brokenAmounts: withoutDuplicates(
      writtenTexts
        .filter(
          ({ box, parent, text }) =>
            /^[\s$€£-]*[\d.,]+\s*$/.test(text) && box.height > 1.9 * parseFloat(getComputedStyle(parent).lineHeight),
        )
        .map(({ text }) => text),
    ),
    overflowing: withoutDuplicates(
      writtenTexts
        .filter(({ box, parent }) => {
          if (isScrollable(parent)) return false;
          const frame = parent.closest(frames)?.getBoundingClientRect();
          return frame && (box.left < frame.left - 1 || box.right > frame.right + 1 || box.bottom > frame.bottom + 2);
        })
        .map(({ text }) => text),
    ),
    moving: withoutDuplicates(
      document
        .getAnimations()
        .filter(({ playState }) => playState === 'running')
        .map(({ effect }) => (effect as KeyframeEffect).target!.outerHTML.slice(0, 80)),
    ),
    waiting: withoutDuplicates(
      [...all('ion-skeleton-text, app-button-spinner, [aria-busy=true]', front), ...all('ion-loading, .starting')].map(
        (item) => `<${item.localName}> in <${item.parentElement?.localName}>`,
      ),
    ),
    empty: withoutDuplicates(all('.empty:not(.gate *)', front).map(words)),
    buttons: withoutDuplicates(
      controls
        .filter((item) => !(item as HTMLButtonElement).disabled)
        .map((item) => item.getAttribute('aria-label') ?? (words(item) || item.localName)),
    ),
    isModal: !front.matches('.ion-page'),
    focus: !focused || !front.contains(focused) ? '' : `<${focused.localName}> ${words(focused)}`,
  };
}
