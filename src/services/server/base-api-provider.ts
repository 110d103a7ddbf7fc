import { Service, inject } from '@angular/core';
import { Router } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { catchError, defer, firstValueFrom, from, throwError, timeout, type Observable } from 'rxjs';
import { fromFetch } from 'rxjs/fetch';
import { HttpMethod, HttpStatusCode } from '../../common/enums.ts';
import { timeoutsMs } from '../../platform/request.ts';
import { AppVariables } from '../../utility/app-variables.ts';
import { markAsHandled, toConnectionError } from '../../utility/asking/failures.ts';
import { CommonUtility } from '../../utility/common-utility.ts';
import { Overlays } from '../../utility/pages/overlays.ts';
import { AppLanguageValues } from '../../utility/texts/app-language-values.ts';

export type QueryPair = readonly [key: string, value: unknown];

/** Says why a request failed. `status` is 0 if there was no reply. */
export interface HttpFailure {
  status: number;
  /**
   * The reply's body: parsed if it is JSON, as text if it looks like a sentence, otherwise null. Without a reply, this
   * is the connection error.
   */
  error: unknown;
}

const loginEndStatuses: Partial<Record<number, string>> = { 401: 'Unauthorized', 403: 'Forbidden', 410: 'Gone' };

/** Sends requests to the operator's server, and returns the replies without decrypting them. */
@Service()
export class BaseApiProvider {
  private readonly common = inject(CommonUtility);
  private readonly labels = inject(AppLanguageValues);
  private readonly navigation = inject(NavController);
  private readonly overlays = inject(Overlays);
  private readonly router = inject(Router);
  private readonly values = inject(AppVariables);

  API_URL = '';

  private earlyRequest?: { requestKey: string; reply: Promise<unknown> };
  private isSendingAhead = false;

  /**
   * Sends a request before its reply is needed. The next caller with the same request gets this reply. Only one request
   * at a time can be sent ahead. It has to contain the id of the language, because the header `Accept-Language` can be
   * wrong until the labels are loaded.
   */
  sendAhead(sendRequest: () => void): void {
    this.isSendingAhead = true;
    sendRequest();
    this.isSendingAhead = false;
    setTimeout(() => (this.earlyRequest = undefined), timeoutsMs.operator);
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

  /** Creates a request with the current URL and headers. Each subscription sends it, unless `sendAhead` already has. */
  private send<Reply>(
    address: string,
    request: RequestInit,
    timeoutMs: number = timeoutsMs.operator,
  ): Observable<Reply> {
    const token = this.values.loginToken;
    const wasSigningIn = this.isSigningIn;
    const sentAtMs = Date.now();
    const selector = (response: Response) => {
      this.values.serverClockAheadMs = serverClockAheadMs(response, sentAtMs);
      return readReply<Reply>(response);
    };
    const options = { ...request, ...this.getHeaderRequestOptions(), selector };
    const reply$ = fromFetch(address, options);
    const requestKey = address + request.body;
    if (this.isSendingAhead) {
      const reply = firstValueFrom(reply$);
      reply.catch(() => undefined); // the next caller sends the request again and handles the failure
      this.earlyRequest = { requestKey, reply };
    }
    const takeEarlyReplyOrSend = () => {
      const { earlyRequest } = this;
      if (earlyRequest?.requestKey !== requestKey) return reply$;
      this.earlyRequest = undefined;
      return from(earlyRequest.reply as Promise<Reply>).pipe(catchError(() => reply$));
    };
    return defer(takeEarlyReplyOrSend).pipe(
      timeout(timeoutMs),
      catchError((failure: unknown) => this.handleError(toHttpFailure(failure), token, wasSigningIn)),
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
        'Accept-Language': this.labels.tag, // many requests name no language, and the server stores none for guests
      },
    };
  }

  generateFullURL(method: HttpMethod, controller: string, action: string, query: readonly QueryPair[] = []): string {
    this.API_URL = this.values.API_URL;
    const path = [controller, action].filter(Boolean).map((name) => `/${name}`);
    const queryPairs = method === HttpMethod.GET ? query : [];
    const text = queryPairs.map((pair) => pair.map((part) => encodeURIComponent(String(part))).join('=')).join('&');
    return this.API_URL + path.join('') + (text && `?${text}`);
  }

  private get isSigningIn(): boolean {
    return !this.values.loginToken && this.router.url.startsWith('/sign-in');
  }

  /**
   * Turns a failure into the error that the caller receives. If the server has ended the login, the sign-in page opens.
   * It doesn't open if the request belongs to an earlier login, or if the customer is already on the sign-in page.
   */
  handleError(
    failure: HttpFailure,
    token = this.values.loginToken,
    wasSigningIn = this.isSigningIn,
  ): Observable<never> {
    const { status, error: body } = failure;
    if (!(status in loginEndStatuses) || wasSigningIn) return throwError(() => body);
    if (token === this.values.loginToken && !this.isSigningIn) this.handleEndedLogin(status);
    const errorText = `Error Code: ${status}\nMessage: ${loginEndStatuses[status]}`;
    const getAccountDeletedNote = () => this.common.getLanguageResoureString('Account.Deleted.Confirmation.Note');
    const text = status === HttpStatusCode.Gone && !body ? getAccountDeletedNote() : errorText;
    return throwError(() => markAsHandled(status === HttpStatusCode.Forbidden ? (body ?? {}) : text));
  }

  private handleEndedLogin(status: number): void {
    const { common, values } = this;
    const loginEndsEvent = new Event('loginends', { cancelable: true });
    // Some forms store what the customer has typed when this event comes. They also call `preventDefault`, which makes
    // `dispatchEvent` return false.
    const isFormInputStored = !dispatchEvent(loginEndsEvent);
    const storedToken = common.storedText('loginToken');
    // If another tab has signed in again, this tab starts again with that login.
    if (storedToken && storedToken !== values.loginToken) return location.replace('/');
    const wasSignedIn = !!values.loginToken;
    common.forgetLogin();
    if (status === HttpStatusCode.Gone) {
      common.forgetCustomer();
      common.forget('userName');
      values.username = '';
      values.isAccountDeleted = true;
    }
    this.overlays.closeAll();
    // The sign-in page itself says it if the account is deleted.
    const why = status === HttpStatusCode.Gone ? undefined : reasonToSignIn(wasSignedIn, isFormInputStored);
    // Replaces the current page in the history. Otherwise a step back would send the refused request again.
    void this.navigation.navigateRoot('/sign-in', { replaceUrl: true, state: { why } });
  }
}

/** The key of the label that the sign-in page shows. Guests need none unless they have typed something. */
function reasonToSignIn(wasSignedIn: boolean, isFormInputStored: boolean): string | undefined {
  if (wasSignedIn) return isFormInputStored ? 'login.ended.typed' : 'login.ended';
  return isFormInputStored ? 'login.needed.typed' : undefined;
}

/**
 * Only error texts that look like a sentence are shown to the customer. HTML pages and texts such as "502 Bad Gateway"
 * don't match.
 */
const sentencePattern = /^[^<{].*[.!?…؟]\s*$/s;

/**
 * Returns how many milliseconds the server's clock is ahead of the device's, according to the reply's `Date` header.
 * The result is negative if the server's clock is behind, and 0 without the header. It is also 0 if the difference can
 * come from the time that the request took, or from the header, which contains whole seconds only.
 */
export function serverClockAheadMs({ headers }: Response, sentAtMs: number, now = Date.now()): number {
  const serverTime = Date.parse(headers.get('Date') ?? '');
  if (serverTime > now) return serverTime - now;
  return serverTime + 1000 < sentAtMs ? serverTime - sentAtMs : 0;
}

/**
 * Returns the parsed body of a reply, or null if the body is empty. If the status is an error or the body isn't JSON,
 * this rejects with an `HttpFailure`.
 */
export async function readReply<Reply>(response: Response): Promise<Reply> {
  const text = await response.text();
  const body = parseJson(text || 'null');
  if (response.ok && body !== undefined) return body as Reply;
  throw { status: response.status, error: body ?? (sentencePattern.test(text) ? text : null) } satisfies HttpFailure;
}

function parseJson(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return undefined;
  }
}

const toHttpFailure = (failure: unknown): HttpFailure =>
  typeof failure === 'object' && failure !== null && 'status' in failure
    ? (failure as HttpFailure)
    : { status: 0, error: toConnectionError(failure) };
