import { inject, type Signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { AppVariables } from '../../utility/app-variables.ts';
import { Stack } from '../../utility/pages/stack.ts';

/**
 * What the address of a chat page says. Without somebody to talk to, the bookings open in its place: each of them leads
 * to its provider. Guests sign in first.
 */
export function chatQuery(...needed: string[]): Signal<Readonly<Record<string, string | undefined>>> {
  const route = inject(ActivatedRoute);
  const query = toSignal(route.queryParams, { initialValue: route.snapshot.queryParams });
  const stack = inject(Stack);
  if (!inject(AppVariables).customerId) void stack.replacePage('/sign-in');
  else if (needed.some((name) => !query()[name])) void stack.replacePage('/service-booking-history');
  return query;
}
