import { Injector, resource } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { EmptyError } from 'rxjs';
import { failureTexts, isConnectionError, isHandled, markAsHandled, toConnectionError } from './failures.ts';

describe('failureTexts', () => {
  it.each<[string, unknown, string[]]>([
    ['a text', 'No.', ['No.']],
    ['lists under errors', { errors: { Error: ['One.', 'Two.'], Other: ['Three.'] } }, ['One.', 'Two.']],
    ['lists beside errors', { LoginError: ['One.'] }, ['One.']],
    ['the empty key', { errors: { '': ['One.'] } }, ['One.']],
    ['the same text twice', { errors: { Error: ['One.'] }, Error: ['One.'] }, ['One.']],
    ['a page of a server on the way', '<!doctype html><title>Bad gateway', []],
    ['no reply', { type: 'error' }, []],
    ['an empty body', null, []],
    ['lists that are none', { errors: { Error: 'One.', server_error: [null, 5] } }, []],
  ])('reads %s', (_name, failure, texts) => {
    expect(failureTexts(failure)).toEqual(texts);
  });

  it('puts the lists first that the caller names', () => {
    const failure = { errors: { Error: ['Last.'], txtPassword: ['First.'] } };
    expect(failureTexts(failure, ['txtPassword'])).toEqual(['First.', 'Last.']);
  });
});

it('knows after which failures sign-in has already opened', () => {
  const body = { errors: {} };
  markAsHandled(body);
  expect([body, new EmptyError(), { errors: {} }].map(isHandled)).toEqual([true, true, false]);
});

it('still knows in a failed resource() that there was no connection', async () => {
  const loader = () => Promise.reject(toConnectionError(new TypeError('Failed to fetch')));
  const failed = resource({ loader, injector: TestBed.inject(Injector) });
  await expect.poll(() => failed.status()).toBe('error');
  expect(isConnectionError(failed.error()?.cause)).toBe(true);
});
