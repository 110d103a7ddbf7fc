import { inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { defer, firstValueFrom, type Observable } from 'rxjs';
import { CommonUtility } from '../common-utility.ts';
import { Dialogs } from '../messages/dialogs.ts';
import { inFront } from '../pages/in-front.ts';
import { isHandled, markAsHandled, toConnectionError } from './failures.ts';
import { isUnanswered, retryUntilAnswered } from './retry-until-answered.ts';

interface NoAnswerOptions<Reply> {
  /**
   * Asks the server whether the request has arrived. Returns the lost reply, or undefined if nothing has arrived. If
   * this check fails, it runs again before the customer can send the next request.
   */
  findLostReply?: () => Promise<Reply | undefined>;
  /** The key of the label that is shown if the outcome stays unknown. */
  message?: string;
  /** The page on which the customer can see whether the request has arrived: the key of its label, and its path. */
  pageToCheck?: { name: string; path: string };
}

/**
 * Returns a function for requests that must not count twice, such as payments and messages. Such a request is never
 * repeated automatically. If no answer comes, `findLostReply` asks the server whether the request has arrived. Without
 * `findLostReply`, or if it fails too, a message tells the customer that the outcome is unknown.
 */
export function sendOnce(): <Reply>(
  request: Observable<Reply>,
  options?: NoAnswerOptions<NoInfer<Reply>>,
) => Observable<Reply> {
  const common = inject(CommonUtility);
  const dialogs = inject(Dialogs);
  const isInFront = inFront();
  const navigation = inject(NavController);
  let isOutcomeUnknown = false;

  async function tellCustomer({ message = 'sent.unanswered', pageToCheck }: NoAnswerOptions<unknown>): Promise<void> {
    const label = (key: string) => common.getLanguageResoureString(key);
    if (!isInFront()) return common.showErrorToast(label(message));
    const buttons = [{ text: label('common.ok'), role: 'cancel' }];
    if (pageToCheck) buttons.push({ text: label(pageToCheck.name), role: 'look' });
    const answer = await dialogs.ask({ message: label(message), buttons });
    if (answer === 'look' && pageToCheck && isInFront()) void navigation.navigateForward(pageToCheck.path);
  }

  /** Returns the lost reply, or undefined if the request hasn't arrived. Throws if the outcome stays unknown. */
  async function findOutcome<Reply>(options: NoAnswerOptions<Reply>): Promise<Reply | undefined> {
    const lostReply = options.findLostReply
      ? await firstValueFrom(defer(options.findLostReply).pipe(retryUntilAnswered())).catch(nullUnlessHandled)
      : null;
    isOutcomeUnknown = lostReply === null;
    if (lostReply !== null) return lostReply;
    void tellCustomer(options);
    throw markAsHandled({});
  }

  async function send<Reply>(request: Observable<Reply>, options: NoAnswerOptions<Reply>): Promise<Reply> {
    if (!navigator.onLine) throw toConnectionError(new TypeError('offline')); // nothing was sent, so no check is needed
    const earlierReply = isOutcomeUnknown && options.findLostReply ? await findOutcome(options) : undefined;
    if (earlierReply) return earlierReply;
    try {
      const reply = await firstValueFrom(request);
      if (reply === null) throw undefined; // an empty reply counts as no answer
      return reply;
    } catch (failure) {
      if (!isUnanswered(failure)) throw failure;
      const lostReply = await findOutcome(options);
      if (lostReply) return lostReply;
      throw failure;
    }
  }

  return (request, options = {}) => defer(() => send(request, options));
}

/**
 * Returns null, which stands for an unknown outcome. But if the customer already knows about the failure, for example
 * because their login has ended, it throws the failure.
 */
function nullUnlessHandled(failure: unknown): null {
  if (isHandled(failure)) throw failure;
  return null;
}
