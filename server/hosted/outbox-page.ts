/*
 * Builds the outbox as a single HTML page from the messages and settings of the market. The page
 * reloads itself every three seconds, so new messages appear without a script.
 */
import type { Market } from '../market/market.ts';
import { escapeHtml } from '../texts.ts';

/** The page with the codes and mails that a real server would send. */
export function outboxPage({ outbox, settings }: Market): string {
  // The rows keep the order of `outbox.messages`; nothing is sorted here.
  const rows = outbox.messages.map(
    ({ sentAt, to, text }) =>
      `<tr><td>${new Date(sentAt).toLocaleTimeString('en-GB')}<td>${escapeHtml(to)}<td>${escapeHtml(text)}`,
  );
  // A code is asked for only if both settings are on. The button names the state that a click
  // leads to, not the current one.
  const asksForCode = settings.customer.OtpEnabled && settings.customer.SignInOtpEnabled;
  return `<!doctype html>
<html lang="en">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<meta http-equiv="refresh" content="3">
<title>Outbox</title>
<style>
  body { max-width: 46rem; margin: 2rem auto; padding: 0 1rem; font: 1rem/1.5 system-ui, sans-serif; }
  table { width: 100%; border-collapse: collapse; }
  td, th { padding: .5rem .75rem .5rem 0; border-bottom: 1px solid #ddd; text-align: start; }
</style>
<h1>Outbox</h1>
<p>Codes and mails that the demo server would send, newest first.</p>
<form method="post" action="/outbox">
  <button>${asksForCode ? 'Sign in by password alone' : 'Ask for a code at sign-in'}</button>
</form>
<table><tr><th>Time<th>To<th>Message${rows.join('') || '<tr><td colspan="3">Nothing yet.'}</table>
`;
}
