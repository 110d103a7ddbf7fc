import { TimeoutError, retry, throwError, timer, type MonoTypeOperatorFunction } from 'rxjs';
import { failureTexts, isHandled } from './failures.ts';

/** True if a request got no answer, so that its outcome is unknown. */
export const isUnanswered = (failure: unknown) => !isHandled(failure) && !failureTexts(failure).length;

/**
 * Repeats a request up to twice if no answer comes, because the connection often fails only for a moment. It stops when
 * `isWanted` returns false. Use it only for requests that read data, and for forms that contain a key, so that the
 * server notices when it gets the same form twice. For everything else use `sendOnce()`.
 */
export const retryUntilAnswered = <Reply>(isWanted = () => true): MonoTypeOperatorFunction<Reply> =>
  retry({
    count: 2,
    delay: (failure: unknown) =>
      isUnanswered(failure) && !(failure instanceof TimeoutError) && isWanted()
        ? timer(1000)
        : throwError(() => failure),
  });
