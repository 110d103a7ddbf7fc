import { TimeoutError, retry, throwError, timer, type MonoTypeOperatorFunction } from 'rxjs';
import { failureTexts, isAnswered } from './failures.ts';

/** True when nobody knows what has become of what was sent. */
export const isUnanswered = (failure: unknown) => !isAnswered(failure) && !failureTexts(failure).length;

/**
 * For what the server does once, however often it is sent. The line may be down for a moment: what is sent again then gets
 * the first answer.
 */
export const untilAnswered = <Reply>(): MonoTypeOperatorFunction<Reply> =>
  retry({
    count: 2,
    delay: (failure: unknown) =>
      isUnanswered(failure) && !(failure instanceof TimeoutError) ? timer(1000) : throwError(() => failure),
  });
