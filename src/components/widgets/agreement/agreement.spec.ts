/*
 * Checks which changes an `Agreement` names and when it lets a purchase through. The table plays
 * replies and choices against a signal of terms and compares the named changes as text. The second
 * test follows one purchase from tap to tap with a simulated clock.
 */
import { signal } from '@angular/core';
import { Agreement, type Terms } from './agreement.ts';

/**
 * The id decides whether two days are the same, so a case can change the text alone.
 */
const day = (id: number) => ({ id, text: `day ${id}` });
const days = (...ids: number[]) => ids.map(day);

/** Starts with a page that shows the first terms. Then replies (and what the customer chooses) replace them in turn. */
it.each<[string, Terms, [by: 'reply' | 'customer', Terms][], string[]]>([
  ['a price rises', { total: '$ 5', day: day(1) }, [['reply', { total: '$ 6', day: day(1) }]], ['total: $ 5 → $ 6']],
  ['a day of many is replaced', { days: days(1, 2, 3) }, [['reply', { days: days(1, 3, 4) }]], ['days: day 2 → day 4']],
  ['a day of many is gone', { days: days(1, 2) }, [['reply', { days: days(1) }]], ['days: day 2 → ']],
  [
    'many days are replaced',
    { days: days(1, 3, 5, 7) },
    [['reply', { days: days(2, 4, 6, 8) }]],
    ['days: day 1, day 3, day 5 … → day 2, day 4, day 6 …'],
  ],
  ['a time is gone', { day: day(1) }, [['reply', { day: null }]], ['day: day 1 → ']],
  ['the first reply arrives', {}, [['reply', { total: '$ 5' }]], []],
  ['another language has other words', { day: day(1) }, [['reply', { day: { id: 1, text: 'día 1' } }]], []],
  ['the customer chooses', { day: day(1) }, [['customer', { day: day(2) }]], []],
  [
    'the customer chooses instead of what is gone',
    { day: day(1) },
    [
      ['reply', { day: '' }],
      ['customer', { day: day(3) }],
    ],
    [],
  ],
  [
    'a price rises twice',
    { total: '$ 5' },
    [
      ['reply', { total: '$ 6' }],
      ['reply', { total: '$ 7' }],
    ],
    ['total: $ 5 → $ 7'],
  ],
  [
    'a price comes back',
    { total: '$ 5' },
    [
      ['reply', { total: '$ 6' }],
      ['reply', { total: '$ 5' }],
    ],
    [],
  ],
])('%s', (_name, first, steps, named) => {
  const shown = signal(first);
  const agreement = new Agreement(shown);
  for (const [by, next] of steps) {
    // A reply goes through `update`, which compares the terms before and after. A choice writes
    // the signal directly, so nothing is recorded for it.
    if (by === 'reply') agreement.update(() => shown.set(next));
    else shown.set(next);
  }
  // When the price goes from $ 5 to $ 6 to $ 7, the first text stays as `before`, hence one entry,
  // "$ 5 → $ 7".
  expect(agreement.changes().map(({ before, label, now }) => `${label}: ${before} → ${now}`)).toEqual(named);
});

it('holds a purchase back that has changed since the tap', () => {
  // Has to come before `update`, whose timer would otherwise run on the real clock.
  vi.useFakeTimers();
  const shown = signal<Terms>({ total: '$ 5' });
  const agreement = new Agreement(shown);
  const isUnchanged = agreement.accept();
  expect(isUnchanged()).toBe(true);
  agreement.update(() => shown.set({ total: '$ 6' }));
  // The same function as above: it compares the terms at the tap with those at the time of the
  // call.
  expect(isUnchanged()).toBe(false);
  expect(agreement.changes()).toHaveLength(1);
  expect(agreement.accept()()).toBe(false); // a double tap, too quick to have read the change
  expect(agreement.changes()).toHaveLength(1);
  // Exactly the reading time in `Agreement`, so its timer fires and the next tap counts.
  vi.advanceTimersByTime(1000);
  expect(agreement.accept()()).toBe(true);
  expect(agreement.changes()).toEqual([]);
  vi.useRealTimers();
});
