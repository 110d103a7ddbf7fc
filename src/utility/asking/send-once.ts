import { inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { defer, firstValueFrom, type Observable } from 'rxjs';
import { CommonUtility } from '../common-utility.ts';
import { Dialogs } from '../messages/dialogs.ts';
import { inFront } from '../pages/in-front.ts';
import { isHandled, markAsHandled, toConnectionError } from './failures.ts';
import { isUnanswered, retryUntilAnswered } from './retry-until-answered.ts';

/** How to go on when no answer comes. */
interface NoAnswerOptions<Reply> {
  /** Asks whether it has arrived: then it gives what the answer would have been. Nothing is sent again before that. */
  check?: () => Promise<Reply | undefined>;
  /** A label: what to say when nobody can tell. */
  message?: string;
  /** Where the customer can see whether it has arrived: a label, and the path of a page. */
  pageToCheck?: { name: string; path: string };
}

/**
 * Sends what must not count twice: money, a password, a message. It never goes out again by itself: without an answer
 * `check` finds out what has become of it. If that is not possible, the customer reads that nobody knows, and where to look.
 */
export function sendOnce(): <Reply>(
  request: Observable<Reply>,
  unanswered?: NoAnswerOptions<NoInfer<Reply>>,
) => Observable<Reply> {
  const common = inject(CommonUtility);
  const dialogs = inject(Dialogs);
  const isInFront = inFront();
  const navigation = inject(NavController);
  /** The last try got no answer, and nobody has found out since what has become of it. */
  let isOutcomeUnknown = false;

  async function tell({ message = 'sent.unanswered', pageToCheck }: NoAnswerOptions<unknown>): Promise<void> {
    const label = (key: string) => common.getLanguageResoureString(key);
    if (!isInFront()) return common.showErrorToast(label(message));
    const buttons = [{ text: label('common.ok'), role: 'cancel' }];
    if (pageToCheck) buttons.push({ text: label(pageToCheck.name), role: 'look' });
    const answer = await dialogs.ask({ message: label(message), buttons });
    if (answer === 'look' && pageToCheck && isInFront()) void navigation.navigateForward(pageToCheck.path);
  }

  /** What the lost answer would have been; undefined when nothing has arrived. */
  async function findOut<Reply>(unanswered: NoAnswerOptions<Reply>): Promise<Reply | undefined> {
    const { check } = unanswered;
    const found = check ? await firstValueFrom(defer(check).pipe(retryUntilAnswered())).catch(outcomeUnknown) : null;
    isOutcomeUnknown = found === null;
    if (found !== null) return found;
    void tell(unanswered);
    throw markAsHandled({});
  }

  async function send<Reply>(request: Observable<Reply>, unanswered: NoAnswerOptions<Reply>): Promise<Reply> {
    if (!navigator.onLine) throw toConnectionError(new TypeError('offline')); // nothing leaves the device
    const before = isOutcomeUnknown && unanswered.check ? await findOut(unanswered) : undefined;
    if (before) return before;
    try {
      const reply = await firstValueFrom(request);
      if (reply === null) throw undefined; // an empty answer is none
      return reply;
    } catch (failure) {
      if (!isUnanswered(failure)) throw failure;
      const found = await findOut(unanswered);
      if (found) return found;
      throw failure;
    }
  }

  return (request, unanswered = {}) => defer(() => send(request, unanswered));
}

/** Unless the login has ended: then sign-in has opened. */
function outcomeUnknown(failure: unknown): null {
  if (isHandled(failure)) throw failure;
  return null;
}
