import { computed, signal } from '@angular/core';

/**
 * Something that a page shows about a purchase, such as the delivery time. Terms with an `id` are the same if their ids
 * are equal, all others if their texts are.
 */
export interface Term {
  text: string;
  id?: number | string;
}

/**
 * All terms that a page shows, by the keys of their labels. A missing or empty term is not shown. A term can be a list,
 * such as the days of delivery: then only the entries that have changed are named.
 */
export type Terms = Readonly<Record<string, Term | readonly Term[] | string | null | undefined>>;

/** A term that has changed while the page was open. `now` is empty if nothing has taken its place. */
export interface ChangedTerm {
  label: string;
  before: string;
  now: string;
}

interface Replacement {
  label: string;
  before: readonly Term[];
  now: readonly Term[];
}

const maxNamedEntries = 3;
/** A tap this soon after a change can't be about the change: nobody reads that fast. */
const readingMs = 1000;

/** Returns the entries of a term. A term that isn't a list has one entry, and a term that isn't shown has none. */
function read(term: Terms[string]): readonly Term[] {
  const entries = typeof term === 'string' ? [{ text: term }] : (term ?? []);
  return [entries].flat().filter(({ text }) => text);
}

const idOf = ({ id, text }: Term) => id ?? text;
const without = (entries: readonly Term[], others: readonly Term[]) =>
  entries.filter((entry) => !others.some((other) => idOf(other) === idOf(entry)));
const isSame = (one: readonly Term[], other: readonly Term[]) =>
  !without(one, other).length && !without(other, one).length;

function joinTexts(entries: readonly Term[]): string {
  const texts = entries.slice(0, maxNamedEntries).map(({ text }) => text);
  const isArabic = /\p{Script=Arabic}/u.test(texts.join());
  // Between Arabic entries, an address or a name in Latin letters needs its own writing direction.
  const line = texts.map((text) => (isArabic ? `\u2068${text}\u2069` : text)).join(', ');
  return entries.length > maxNamedEntries ? `${line} …` : line;
}

/** Returns the terms that were shown before, and that are different now or missing. */
const findReplacements = (before: Terms, now: Terms): Replacement[] =>
  Object.keys(before)
    .map((label) => ({ label, before: read(before[label]), now: read(now[label]) }))
    .filter((term) => term.before.length && !isSame(term.before, term.now));

/**
 * Makes sure that customers buy only what they have read. `terms` returns everything that the page shows about the
 * purchase. If a reply or a new day changes one of these terms, `<app-changed-terms>` names it above the button that
 * buys. What customers change themselves isn't named.
 */
export class Agreement {
  private readonly replacements = signal<readonly Replacement[]>([]);
  private readonly terms: () => Terms;
  private unreadTimer?: ReturnType<typeof setTimeout>;

  /** What has changed since the last tap on the button that buys. */
  readonly changes = computed((): ChangedTerm[] => {
    const current = this.terms();
    return this.replacements()
      .filter(({ label, now }) => isSame(now, read(current[label]))) // otherwise the customer has chosen something else
      .map(({ label, before, now }) => ({
        label,
        before: joinTexts(without(before, now)),
        now: joinTexts(without(now, before)),
      }));
  });

  /** The current terms as one text, to see whether two purchases are the same. */
  readonly fingerprint = computed(() => {
    const terms = Object.entries(this.terms()).map(([label, term]) => [label, read(term).map(idOf)]);
    return JSON.stringify(terms);
  });

  constructor(terms: () => Terms) {
    this.terms = terms;
  }

  /**
   * Call it for everything that the customer hasn't done: `apply` writes a reply or a new day into the page's signals.
   * Returns true if this has changed a term. The first page that shows a term can pass it to the next page, which then
   * passes it here as `before`.
   */
  update(apply: () => void, before = this.terms()): boolean {
    apply();
    const added = findReplacements(before, this.terms());
    // A term that changes twice is named with the text that the customer has read first.
    const changed = this.replacements().map((old) => {
      const next = added.find(({ label, before }) => label === old.label && isSame(before, old.now));
      return next ? { ...old, now: next.now } : old;
    });
    const isNew = ({ label }: Replacement) => !changed.some((old) => old.label === label);
    this.replacements.set([...changed, ...added.filter(isNew)].filter(({ before, now }) => !isSame(before, now)));
    if (!added.length) return false;
    clearTimeout(this.unreadTimer);
    this.unreadTimer = setTimeout(() => (this.unreadTimer = undefined), readingMs);
    return true;
  }

  /**
   * Call it at the tap that buys. Returns a function to call just before the request is sent: it returns false if the
   * customer can't have read the latest change, or if the page has begun to show something else since the tap.
   */
  accept(): () => boolean {
    if (this.unreadTimer) return () => false;
    const accepted = this.terms();
    this.replacements.set([]);
    return () => !findReplacements(accepted, this.terms()).length;
  }
}
