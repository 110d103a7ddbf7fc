import { EmptyError } from 'rxjs';

const lists = ['Error', 'LoginError', 'server_error', 'Product', 'txtPassword', ''];
const handled = new Set<unknown>();

/** Marks a failure of which the customer has been told, such as that of a withdrawn login: the sign-in page says it. */
export function markAsHandled<T>(failure: T): T {
  handled.add(failure);
  return failure;
}

/**
 * True where the customer has been told already, and for a request that a guest could not make: sign-in has opened then.
 * Whoever asked neither shows a message nor navigates.
 */
export const isHandled = (failure: unknown) => failure instanceof EmptyError || handled.has(failure);

/** True when the server has said no, and why: asking once more would not help. */
export const isRefusal = (failure: unknown): failure is string => typeof failure === 'string' && !isHandled(failure);

class ConnectionError extends Error {}

/** What the browser's `fetch` ends with, told from our own mistakes and from missing code: those are of the same type. */
export const toConnectionError = (failure: unknown) =>
  failure instanceof TypeError && !isMissingCode(failure) ? new ConnectionError() : failure;

/** True when the line is to blame. */
export const isConnectionError = (failure: unknown) => failure instanceof ConnectionError || !navigator.onLine;

/** Code of the application that did not load, in the words of every browser. */
export const isMissingCode = (failure: unknown) => failure instanceof TypeError && /module/i.test(failure.message);

/** A page that some server on the way has sent. */
const isMarkup = (text: string) => text.trimStart().startsWith('<');

/** The texts of one list of a failure body. */
export function listedTexts(failure: unknown, name: string): string[] {
  if (typeof failure !== 'object' || failure === null) return [];
  const body = failure as Record<string, unknown>;
  return [body['errors'], body].flatMap((place) => {
    const list = (place as Record<string, unknown> | null | undefined)?.[name];
    return Array.isArray(list) ? list.filter((text) => typeof text === 'string' && text) : [];
  });
}

/**
 * The texts that a failure value holds: it is a text, a failure body, an event or nothing at all.
 * An empty list means that it has none to show.
 */
export function failureTexts(failure: unknown, first: readonly string[] = []): string[] {
  if (typeof failure === 'string') return failure && !isMarkup(failure) ? [failure] : [];
  return [...new Set([...first, ...lists].flatMap((name) => listedTexts(failure, name)))];
}

/** Several texts as one: what lacks a full stop before the next text gets one. */
export const joinSentences = (texts: readonly string[]) =>
  texts.map((text, at) => (at === texts.length - 1 || /[.!?…؟]$/.test(text) ? text : `${text}.`)).join(' ');
