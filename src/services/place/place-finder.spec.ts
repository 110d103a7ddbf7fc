/*
 * Checks `PlaceFinder` with fake timers and a search whose answers the test gives by hand, so that
 * they can arrive late or in the wrong order.
 */
import type { PlaceEntry } from '../../platform/place-search.ts';
import { PlaceFinder } from './place-finder.ts';

it('searches for the newest text only, after a pause, and empties at once', async () => {
  vi.useFakeTimers();
  const answers = new Map<string, (found: PlaceEntry[]) => void>();
  const finder = new PlaceFinder(
    {
      find: (text) => new Promise((resolve) => answers.set(text, resolve)),
      locate: () => Promise.resolve(undefined),
    },
    2,
  );
  const found = () => finder.found()?.map(({ description }) => description);
  const type = async (text: string) => {
    finder.type(text);
    await vi.advanceTimersByTimeAsync(300);
  };

  finder.type('ma');
  await type('mar');
  await type('market');
  expect([...answers.keys()]).toEqual(['mar', 'market']);
  answers.get('market')!([{ description: 'Market Hall' }]);
  // This answer to the older text comes after the newer one and must not replace it.
  answers.get('mar')!([{ description: 'Mariner Road' }]);
  await vi.advanceTimersByTimeAsync(0);
  expect(found()).toEqual(['Market Hall']);

  await type('markets');
  // One letter is below the minimum of 2, so this cancels the search for "markets" and empties the
  // result without a pause.
  finder.type('m');
  answers.get('markets')!([{ description: 'Too late' }]);
  await vi.advanceTimersByTimeAsync(300);
  expect(found()).toBeUndefined();
  vi.useRealTimers();
});
