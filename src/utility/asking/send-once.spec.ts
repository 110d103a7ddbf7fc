import { ElementRef } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { defer, firstValueFrom } from 'rxjs';
import { Dialogs } from '../messages/dialogs.ts';
import { isHandled } from './failures.ts';
import { sendOnce } from './send-once.ts';

const noAnswer = { type: 'error' };

/**
 * Sends the same request twice and returns a log of what happened. `answers` contains the server's answers to the
 * request. `checks` contains its answers to the question whether the request has arrived. `noAnswer` stands for an
 * answer that never comes.
 */
async function sendTwice(answers: unknown[], checks?: unknown[]): Promise<unknown[]> {
  vi.useFakeTimers();
  const ask = vi.fn(async () => 'cancel');
  TestBed.configureTestingModule({
    providers: [
      { provide: ElementRef, useValue: {} },
      { provide: IonModalToken, useValue: document.createElement('div') },
      { provide: Dialogs, useValue: { ask } },
    ],
  });
  const nextAnswer = async (list: unknown[]) => {
    const answer = list.shift();
    if (answer === noAnswer) throw noAnswer;
    return answer;
  };
  const send = TestBed.runInInjectionContext(sendOnce);
  const log: unknown[] = [];
  for (const _try of [1, 2]) {
    const request = defer(() => {
      log.push('sent');
      return nextAnswer(answers);
    });
    const answer = firstValueFrom(send(request, { findLostReply: checks && (() => nextAnswer(checks)) }));
    const outcome = answer.catch((failure: unknown) => (isHandled(failure) ? 'unknown' : 'failed'));
    await vi.runAllTimersAsync();
    log.push(await outcome);
  }
  expect(ask).toHaveBeenCalledTimes(log.filter((entry) => entry === 'unknown').length);
  return log;
}

afterEach(() => vi.useRealTimers());

it.each<[string, unknown[], unknown[] | undefined, unknown[]]>([
  [
    'says that nobody knows, and sends what is meant anew',
    [noAnswer, 'ok'],
    undefined,
    ['sent', 'unknown', 'sent', 'ok'],
  ],
  ['takes an empty answer for none', [null, 'ok'], undefined, ['sent', 'unknown', 'sent', 'ok']],
  ['finds out that it has arrived', [noAnswer, 'ok'], ['found'], ['sent', 'found', 'sent', 'ok']],
  ['finds out that it has not', [noAnswer, 'ok'], [undefined], ['sent', 'failed', 'sent', 'ok']],
  ['asks before it sends again', [noAnswer], [noAnswer, noAnswer, noAnswer, 'found'], ['sent', 'unknown', 'found']],
])('%s', async (_name, answers, checks, log) => {
  expect(await sendTwice(answers, checks)).toEqual(log);
});
