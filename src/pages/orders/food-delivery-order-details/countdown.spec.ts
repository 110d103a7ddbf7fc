/*
 * Tests Countdown with fake timers, which replace the clock as well, so both can be moved without
 * waiting.
 */
import { Countdown } from './countdown.ts';

describe('Countdown', () => {
  beforeEach(() => void vi.useFakeTimers());
  afterEach(() => void vi.useRealTimers());

  it.each([
    [3, [undefined, 2, 1, 0, 'ended']],
    [0, [undefined, 0, 'ended']],
  ])('from %i shows a number each second, and ends a second after the last one', (seconds, shown) => {
    // Starting from 0, the first tick still shows 0 and only the second one ends the countdown.
    let isOver = false;
    const countdown = new Countdown(() => (isOver = true));
    countdown.start(seconds);
    const seen = shown.map((_, at) => {
      if (at) vi.advanceTimersByTime(1000);
      return isOver ? 'ended' : countdown.seconds();
    });
    expect(seen).toEqual(shown);
    expect(vi.getTimerCount()).toBe(0);
  });

  it('goes on while the phone sleeps', () => {
    const countdown = new Countdown(() => undefined);
    countdown.start(60);
    vi.advanceTimersByTime(1000);
    // Moves the clock but fires no timer. The next tick finds 1 + 30 + 1 = 32 seconds passed, and
    // 60 - 32 = 28.
    vi.setSystemTime(Date.now() + 30_000);
    vi.advanceTimersByTime(1000);
    expect(countdown.seconds()).toBe(28);
  });
});
