import { TimeoutError, retry, throwError, timer, type MonoTypeOperatorFunction } from 'rxjs';
import { hasReason, isHandled } from './failures.ts';

/**
 * True for a failure that isn't handled and contains no text from the server. It is then unknown whether the request
 * has had an effect.
 */
export const isUnanswered = (failure: unknown) => !isHandled(failure) && !hasReason(failure);

/**
 * Repeats a request up to twice if it fails without an answer, because a connection often fails only for a moment. It
 * stops if the request has timed out or `isStillWanted` returns false. Use it only for requests that read data, and for
 * those with a `OneTimeKey` or `QuoteId`, which the server counts only once. For all others use `sendOnce()`.
 */
export const retryUntilAnswered = <Reply>(isStillWanted = () => true): MonoTypeOperatorFunction<Reply> =>
  retry({
    count: 2,
    delay: (failure: unknown) =>
      isUnanswered(failure) && !(failure instanceof TimeoutError) && isStillWanted()
        ? timer(1000)
        : throwError(() => failure),
  });
