/*
 * These tests check what the app makes of replies and failures from the server: the error text,
 * the end of a login, the address, the clock difference and the time limits. Most of them call
 * `handleError`, `readReply` or `serverClockAheadMs` directly with made-up input, so no request is
 * sent. `AppVariables` from `TestBed` holds the login that `handleError` reads, which is why tests
 * set it first. `navigateRoot` is a stub, so opening the sign-in page is recorded but the router's
 * URL stays the same.
 */
import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { lastValueFrom } from 'rxjs';
import { environment } from '../../environments/environment.ts';
import { AppVariables } from '../../utility/app-variables.ts';
import { CommonUtility } from '../../utility/common-utility.ts';
import { AppApiService } from './app-api.service.ts';
import { BaseApiProvider, serverClockAheadMs, readReply, type HttpFailure } from './base-api-provider.ts';

it.each([
  { status: 400, text: 'Not today.', ends: false },
  { status: 500, text: 'Not today.', ends: false },
  { status: 401, text: '', ends: true },
  { status: 403, text: '', ends: true },
  { status: 410, text: '', ends: true },
])('requests that fail with $status report "$text" and keep a later login', async ({ status, text, ends }) => {
  const navigateRoot = vi.fn();
  TestBed.configureTestingModule({ providers: [{ provide: NavController, useValue: { navigateRoot } }] });
  const values = TestBed.inject(AppVariables);
  // The token is fixed to 'first', so each call acts like a late reply to a request from the first
  // login, whatever login is current by then.
  const fail = () =>
    lastValueFrom(
      TestBed.inject(BaseApiProvider).handleError({ status, error: { errors: { Error: ['Not today.'] } } }, 'first'),
    ).catch((failure: unknown) => TestBed.inject(CommonUtility).failureText(failure));

  Object.assign(values, { isLogin: true, loginToken: 'first' });
  // The second failure must not open the page again. The stub leaves the URL unchanged, so only
  // the token, which no longer equals 'first', can prevent it.
  expect([await fail(), await fail()]).toEqual([text, text]);
  expect(values.isLogin).toBe(!ends);
  expect(navigateRoot).toHaveBeenCalledTimes(ends ? 1 : 0);

  // Now 'first' differs from 'second', so `handleError` skips `handleEndedLogin`, and the new
  // login survives the old request's failure.
  Object.assign(values, { isLogin: true, loginToken: 'second' });
  expect(await fail()).toBe(text);
  expect(values.isLogin).toBe(true);
});

it.each([
  { who: 'a customer', status: 401, loginToken: 'first', hasTyped: false, why: 'login.ended' },
  { who: 'a customer who has typed', status: 401, loginToken: 'first', hasTyped: true, why: 'login.ended.typed' },
  { who: 'a guest', status: 401, loginToken: '', hasTyped: false, why: undefined },
  { who: 'a guest who has typed', status: 401, loginToken: '', hasTyped: true, why: 'login.needed.typed' },
  { who: 'a customer whose account is deleted', status: 410, loginToken: 'first', hasTyped: true, why: undefined },
])('tells $who why the sign-in page opens', ({ status, loginToken, hasTyped, why }) => {
  const navigateRoot = vi.fn();
  TestBed.configureTestingModule({ providers: [{ provide: NavController, useValue: { navigateRoot } }] });
  // `handleError` takes this as its default token, so the comparison matches even for a guest,
  // where both are empty.
  TestBed.inject(AppVariables).loginToken = loginToken;
  // This plays the part of a form that has stored its input. `once` removes the listener after the
  // event, so it can't affect the next row.
  addEventListener('loginends', (event) => hasTyped && event.preventDefault(), { once: true });
  // Nobody subscribes to the result, because the page opens during the call itself.
  TestBed.inject(BaseApiProvider).handleError({ status, error: null });
  expect(navigateRoot).toHaveBeenCalledWith('/sign-in', { replaceUrl: true, state: { why } });
});

it.each(['https://api.example.com/c1', 'https://api.example.com/c1/'])('finds the interface below %s', (site) => {
  const { apiEnvironment, sites } = environment;
  const demoSites = sites[apiEnvironment];
  // `sites` belongs to a shared module, so a changed entry would leak into other tests if it
  // weren't put back.
  onTestFinished(() => void (sites[apiEnvironment] = demoSites));
  sites[apiEnvironment] = { 1: site };
  const values = TestBed.inject(AppVariables);
  values.selectedCountryId = 1;
  expect(values.getApiUrl()).toBe('https://api.example.com/c1/api/');
});

it('shows the server’s text on the sign-in page only for requests sent from there', async () => {
  const navigateRoot = vi.fn();
  TestBed.configureTestingModule({ providers: [{ provide: NavController, useValue: { navigateRoot } }] });
  // `url` is a getter, hence the spy on 'get'. With an empty login token, the customer counts as
  // signing in when the failure arrives.
  vi.spyOn(TestBed.inject(Router), 'url', 'get').mockReturnValue('/sign-in');
  const fail = (wasOnSignInPage: boolean) =>
    lastValueFrom(
      TestBed.inject(BaseApiProvider).handleError({ status: 401, error: 'Not today.' }, '', wasOnSignInPage),
    ).catch((failure: unknown) => TestBed.inject(CommonUtility).failureText(failure));
  // The first call passes the body on unchanged. The second marks its error as handled, which
  // gives an empty text, and doesn't navigate because the page is already open.
  expect([await fail(true), await fail(false)]).toEqual(['Not today.', '']);
  expect(navigateRoot).not.toHaveBeenCalled();
});

// The 200 row fails too, because its body isn't JSON. 'Not Found' has no closing punctuation, and
// the 503 body is valid JSON but holds no text for the customer.
it.each([
  [400, '{"errors":{"Error":["Not today."]}}', 'Not today.'],
  [400, '"Not today."', 'Not today.'],
  [400, 'Not today.', 'Not today.'],
  [200, '<!doctype html><title>Sign in to the hotel.</title> Welcome.', 'server.is.busy'],
  [404, 'Not Found', 'server.is.busy'],
  [502, '502 Bad Gateway', 'server.is.busy'],
  [503, '{"title":"Service Unavailable","status":503}', 'server.is.busy'],
  [500, '', 'server.is.busy'],
])('a reply with status %i and the body %s says "%s"', async (status, body, text) => {
  const common = TestBed.inject(CommonUtility);
  // Returning the key makes the expected text independent of the loaded labels.
  vi.spyOn(common, 'getLanguageResoureString').mockImplementation((key) => key);
  const failure = await readReply(new Response(body, { status })).catch(({ error }: HttpFailure) => error);
  expect(common.failureText(failure)).toBe(text);
});

it.each([
  ['is right, however late the reply is read', '08:00:05', 0],
  ['is behind', '09:00:00', 50 * 60_000],
  ['is ahead', '07:00:00', -60 * 60_000],
  ['is not compared, because the reply has no date', undefined, 0],
])('computes from a reply how far the server’s clock is ahead: the device’s clock %s', (_how, replied, ahead) => {
  // The request takes ten minutes. 08:00:05 lies within them and gives 0, 09:00 is compared with
  // 08:10, and 07:00 with 08:00.
  const [asked, read] = ['08:00:00', '08:10:00'].map((time) => Date.parse(`2027-01-05T${time}Z`));
  const headers = replied && { Date: `Tue, 05 Jan 2027 ${replied} GMT` };
  expect(serverClockAheadMs(new Response('', { headers: headers || {} }), asked, read)).toBe(ahead);
});

it('waits 45 seconds for an answer, and five minutes while a file is on its way', async () => {
  vi.useFakeTimers();
  // This promise never settles, so only the time limit can end a request.
  vi.stubGlobal('fetch', () => new Promise(() => undefined));
  onTestFinished(() => void vi.useRealTimers().unstubAllGlobals());
  const api = TestBed.inject(AppApiService);
  const file = { Base64: '', FileName: 'scan.pdf', Extension: 'application/pdf', Size: 0 };
  const ended: string[] = [];
  api.getWishlist().subscribe({ error: () => ended.push('question') });
  api.uploadTicketImageFromBrowser(file).subscribe({ error: () => ended.push('file') });
  // After 46 seconds only the 45-second limit has passed. Another 255 seconds make 301, just past
  // five minutes.
  await vi.advanceTimersByTimeAsync(46_000);
  expect(ended).toEqual(['question']);
  await vi.advanceTimersByTimeAsync(255_000);
  expect(ended).toEqual(['question', 'file']);
});
