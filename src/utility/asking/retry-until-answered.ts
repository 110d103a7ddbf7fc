import { TimeoutError, retry, throwError, timer, type MonoTypeOperatorFunction } from 'rxjs';
import { failureTexts, isHandled } from './failures.ts';

/** True if a request got no answer, so that its outcome is unknown. */
export const isUnanswered = (failure: unknown) => !isHandled(failure) && !failureTexts(failure).length;

/**
 * Repeats a request up to twice if no answer comes, since the connection may fail only for a moment. It stops when
 * `isWanted` returns false. Use it only for requests that read data, and for forms with a key by which the server
 * recognises a repeated one. For everything else use `sendOnce()`.
 */
export const retryUntilAnswered = <Reply>(isWanted = () => true): MonoTypeOperatorFunction<Reply> =>
  retry({
    count: 2,
    delay: (failure: unknown) =>
      isUnanswered(failure) && !(failure instanceof TimeoutError) && isWanted()
        ? timer(1000)
        : throwError(() => failure),
  });
