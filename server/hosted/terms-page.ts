/*
 * Puts the topic `BookingCancellation` into a small styled HTML page. Being a function, it asks
 * for the text at each call.
 */
import { topic } from '../data/topics.ts';

export const termsPage = () => `<!doctype html>
<html lang="en">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<title>Booking Cancellation Terms</title>
<style>
  body { max-width: 68ch; margin: 0 auto; padding: 1rem; color: #1d1b19; font: 1rem/1.6 system-ui, sans-serif; }
  h2 { margin-top: 2rem; font-size: 1.2rem; }
</style>
${topic('BookingCancellation')}
`;
