import { EmptyError } from 'rxjs';

/** The fields in which the server can list the texts of a failure, the most important first. One has an empty name. */
const failureFields = ['Error', 'LoginError', 'server_error', 'Product', 'txtPassword', ''];
const handledFailures = new Set<unknown>();

/**
 * Marks a failure that the customer already knows about. For example, the sign-in page tells them that their login has
 * ended.
 */
export function markAsHandled<T>(failure: T): T {
  handledFailures.add(failure);
  return failure;
}

/**
 * True if the customer already knows about a failure, so that nothing more has to happen. An `EmptyError` means that a
 * guest has to sign in first: the sign-in page has opened, and the request wasn't sent.
 */
export const isHandled = (failure: unknown) => failure instanceof EmptyError || handledFailures.has(failure);

/** True if the server has refused the request. The failure is then the text of the reason. */
export const isRefusal = (failure: unknown): failure is string => typeof failure === 'string' && !isHandled(failure);

/**
 * This class doesn't extend `Error`, so that Angular's `resource()` keeps it in `error().cause`, like every other
 * failure of a request.
 */
class ConnectionError {}

/**
 * If there is no connection, `fetch` throws a `TypeError`. This function turns it into a `ConnectionError`, and returns
 * any other failure unchanged.
 */
export const toConnectionError = (failure: unknown) =>
  failure instanceof TypeError && !isCodeNotLoaded(failure) ? new ConnectionError() : failure;

export const isConnectionError = (failure: unknown) => failure instanceof ConnectionError || !navigator.onLine;

/**
 * True if a part of the application's code could not be loaded. The error text differs between browsers, but always
 * contains the word "module".
 */
export const isCodeNotLoaded = (failure: unknown) => failure instanceof TypeError && /module/i.test(failure.message);

/** True for an HTML page. Some proxies send one instead of the server's answer. */
const isMarkup = (text: string) => text.trimStart().startsWith('<');

/** The texts that a failure lists in the field called `fieldName`, either directly or inside its field `errors`. */
export function listedTexts(failure: unknown, fieldName: string): string[] {
  if (typeof failure !== 'object' || failure === null) return [];
  const body = failure as Record<string, unknown>;
  return [body['errors'], body].flatMap((record) => {
    const list = (record as Record<string, unknown> | null | undefined)?.[fieldName];
    return Array.isArray(list) ? list.filter((text) => typeof text === 'string' && text) : [];
  });
}

/**
 * All texts of a failure that customers can read; an empty list if there are none. The texts of the fields named in
 * `firstFields` come first.
 */
export function failureTexts(failure: unknown, firstFields: readonly string[] = []): string[] {
  if (typeof failure === 'string') return failure && !isMarkup(failure) ? [failure] : [];
  return [...new Set([...firstFields, ...failureFields].flatMap((name) => listedTexts(failure, name)))];
}

/** True if the server has said why it refuses the request, in any of the forms that servers use. */
export const hasReason = (failure: unknown) => !isHandled(failure) && failureTexts(failure).length > 0;

/** Joins several texts into one, and adds a full stop where one is missing between them. */
export const joinSentences = (texts: readonly string[]) =>
  texts.map((text, index) => (index === texts.length - 1 || /[.!?…؟]$/.test(text) ? text : `${text}.`)).join(' ');
