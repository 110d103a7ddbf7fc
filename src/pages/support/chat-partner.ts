import { inject, type Signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { AppVariables } from '../../utility/app-variables.ts';
import { Stack } from '../../utility/pages/stack.ts';

/**
 * Reads the query parameters of a chat page. If a required parameter is missing, the list of bookings opens instead,
 * where the customer can open the chat with a provider. For guests, the sign-in page opens.
 */
export function chatQueryParams(...requiredNames: string[]): Signal<Readonly<Record<string, string | undefined>>> {
  const route = inject(ActivatedRoute);
  const query = toSignal(route.queryParams, { initialValue: route.snapshot.queryParams });
  const stack = inject(Stack);
  if (!inject(AppVariables).customerId) void stack.replacePage('/sign-in');
  else if (requiredNames.some((name) => !query()[name])) void stack.replacePage('/service-booking-history');
  return query;
}
