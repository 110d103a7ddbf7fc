import { Service, inject } from '@angular/core';
import { Router } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { catchError, defer, firstValueFrom, from, throwError, timeout, type Observable } from 'rxjs';
import { fromFetch } from 'rxjs/fetch';
import { HttpMethod, HttpStatusCode } from '../../common/enums.ts';
import { timeoutsMs } from '../../platform/request.ts';
import { AppVariables } from '../../utility/app-variables.ts';
import { markAsAnswered, unsent } from '../../utility/asking/failures.ts';
import { CommonUtility } from '../../utility/common-utility.ts';
import { Overlays } from '../../utility/pages/overlays.ts';
import { AppLanguageValues } from '../../utility/texts/app-language-values.ts';

export type QueryPair = readonly [key: string, value: unknown];

/** A reply with a failure status, or the transport's failure when no reply came. */
export interface HttpFailure {
  status: number;
  /** The body as parsed, or its text; null when there is none. */
  error: unknown;
}

/** What ends a login. */
const reasons: Partial<Record<number, string>> = { 401: 'Unauthorized', 403: 'Forbidden', 410: 'Gone' };

/** The one road to the operator server. It hands replies on as they arrive and deciphers nothing. */
@Service()
export class BaseApiProvider {
  private readonly common = inject(CommonUtility);
  private readonly labels = inject(AppLanguageValues);
  private readonly navigation = inject(NavController);
  private readonly overlays = inject(Overlays);
  private readonly router = inject(Router);
  private readonly values = inject(AppVariables);

  API_URL = '';

  /** What was asked before anybody needed it, and its reply. */
  private early?: { question: string; reply: Promise<unknown> };
  private isAhead = false;

  /**
   * Sends at once what is asked for inside: whoever asks the same in the next while takes the reply over. Only for one
   * question, and one that names its language, as the labels may still be on their way.
   */
  askAhead(ask: () => void): void {
    this.isAhead = true;
    ask();
    this.isAhead = false;
    setTimeout(() => (this.early = undefined), timeoutsMs.operator);
  }

  getApiCall<Reply>(controller: string, action: string, query: readonly QueryPair[] = []): Observable<Reply> {
    return this.send(this.generateFullURL(HttpMethod.GET, controller, action, query), { method: 'GET' });
  }

  postApiCall<Reply>(
    controller: string,
    action: string,
    body: unknown,
    timeoutMs: number = timeoutsMs.operator,
  ): Observable<Reply> {
    const text = typeof body === 'string' || body === undefined ? body : JSON.stringify(body);
    const address = this.generateFullURL(HttpMethod.POST, controller, action);
    return this.send(address, { method: 'POST', body: text }, timeoutMs);
  }

  /** Address and headers are those of this moment; each subscription sends the request. */
  private send<Reply>(
    address: string,
    request: RequestInit,
    timeoutMs: number = timeoutsMs.operator,
  ): Observable<Reply> {
    const token = this.values.loginToken;
    const isSigningIn = this.isAtTheDoor;
    const asked = Date.now();
    const selector = (response: Response) => {
      this.values.operatorAhead = clockAhead(response, asked);
      return readReply<Reply>(response);
    };
    const options = { ...request, ...this.getHeaderRequestOptions(), selector };
    const sent = fromFetch(address, options);
    const question = address + request.body;
    if (this.isAhead) {
      const reply = firstValueFrom(sent);
      reply.catch(() => undefined); // whoever needs it asks again, and hears why it fails
      this.early = { question, reply };
    }
    const ask = () => {
      const { early } = this;
      if (early?.question !== question) return sent;
      this.early = undefined;
      return from(early.reply as Promise<Reply>).pipe(catchError(() => sent));
    };
    return defer(ask).pipe(
      timeout(timeoutMs),
      catchError((failure: unknown) => this.handleError(asHttp(failure), token, isSigningIn)),
    );
  }

  getHeaderRequestOptions(): { headers: Record<string, string> } {
    const { loginToken, RoleId } = this.values;
    return {
      headers: {
        Authorization: loginToken ? `Basic ${loginToken}` : '',
        'Content-Type': 'application/json',
        'ngrok-skip-browser-warning': 'true',
        'Authorization-Type': String(RoleId),
        'Accept-Language': this.labels.tag, // many requests name no language, and a guest has none on record
      },
    };
  }

  generateFullURL(method: HttpMethod, controller: string, action: string, query: readonly QueryPair[] = []): string {
    this.API_URL = this.values.API_URL;
    const path = [controller, action].filter(Boolean).map((name) => `/${name}`);
    const pairs = method === HttpMethod.GET ? query : [];
    const text = pairs.map((pair) => pair.map((part) => encodeURIComponent(String(part))).join('=')).join('&');
    return this.API_URL + path.join('') + (text && `?${text}`);
  }

  /** Nobody is signed in, and sign-in stands open. */
  private get isAtTheDoor(): boolean {
    return !this.values.loginToken && this.router.url.startsWith('/sign-in');
  }

  /**
   * Chooses what the caller's failure path receives. A login that the server has withdrawn is cleared, and sign-in
   * opens; but not for a late answer to an earlier login, which says nothing about the present one. Only what was asked
   * for on the sign-in page is refused in words there.
   */
  handleError(failure: HttpFailure, token = this.values.loginToken, isSigningIn = this.isAtTheDoor): Observable<never> {
    const { status, error: body } = failure;
    if (!(status in reasons) || isSigningIn) return throwError(() => body);
    if (token === this.values.loginToken && !this.isAtTheDoor) this.endLogin(status);
    const diagnostic = `Error Code: ${status}\nMessage: ${reasons[status]}`;
    const note = () => this.common.getLanguageResoureString('Account.Deleted.Confirmation.Note');
    const text = status === HttpStatusCode.Gone && !body ? note() : diagnostic;
    return throwError(() => markAsAnswered(status === HttpStatusCode.Forbidden ? (body ?? {}) : text));
  }

  private endLogin(status: number): void {
    const { common, values } = this;
    const ends = new Event('loginends', { cancelable: true });
    const hasKept = !dispatchEvent(ends); // open forms keep what was typed
    const stored = common.storedText('loginToken');
    if (stored && stored !== values.loginToken) return location.replace('/'); // signed in anew in another tab: go along
    common.endLogin();
    if (status === HttpStatusCode.Gone) {
      common.forgetCustomer();
      common.forget('userName');
      values.username = '';
      values.isAccountDeleted = true;
    }
    this.overlays.closeAll();
    // It takes the place of the page that was refused: a step back would have that ask again.
    void this.navigation.navigateRoot('/sign-in', {
      replaceUrl: true,
      state: { why: hasKept ? 'login.ended.typed' : 'login.ended' },
    });
  }
}

/** Pages, status lines and whatever else a machine on the way answers are for nobody to read. */
const isSentence = /^[^<{].*[.!?…؟]\s*$/s;

/** How far the server's clock is ahead of the device's, by the second that stands on a reply; 0 without one. */
export function clockAhead({ headers }: Response, asked: number, now = Date.now()): number {
  const there = Date.parse(headers.get('Date') ?? '');
  if (there > now) return there - now;
  return there + 1000 < asked ? there - asked : 0;
}

/** The body of a good reply, null when it is empty. Rejects with an `HttpFailure`. */
export async function readReply<Reply>(response: Response): Promise<Reply> {
  const text = await response.text();
  const body = parsed(text || 'null');
  if (response.ok && body !== undefined) return body as Reply;
  throw { status: response.status, error: body ?? (isSentence.test(text) ? text : null) } satisfies HttpFailure;
}

function parsed(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return undefined;
  }
}

const asHttp = (failure: unknown): HttpFailure =>
  typeof failure === 'object' && failure !== null && 'status' in failure
    ? (failure as HttpFailure)
    : { status: 0, error: unsent(failure) };
