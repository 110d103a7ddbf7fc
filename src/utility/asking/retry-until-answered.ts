import { TimeoutError, retry, throwError, timer, type MonoTypeOperatorFunction } from 'rxjs';
import { failureTexts, isHandled } from './failures.ts';

/** True when nobody knows what has become of what was sent. */
export const isUnanswered = (failure: unknown) => !isHandled(failure) && !failureTexts(failure).length;

/**
 * Asks again when no answer comes, as long as it is wanted: the line may be down for a moment. Only for questions, and for
 * a form with a key of its own, by which the server counts it once. Everything else goes through `sendOnce()`.
 */
export const retryUntilAnswered = <Reply>(isWanted = () => true): MonoTypeOperatorFunction<Reply> =>
  retry({
    count: 2,
    delay: (failure: unknown) =>
      isUnanswered(failure) && !(failure instanceof TimeoutError) && isWanted()
        ? timer(1000)
        : throwError(() => failure),
  });
