import { inject, type Signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { AppVariables } from '../../utility/app-variables.ts';

/**
 * What the address of a chat page says. Without somebody to talk to, the bookings open in its place: each of them leads
 * to its provider. Guests sign in first.
 */
export function chatQuery(...needed: string[]): Signal<Readonly<Record<string, string | undefined>>> {
  const route = inject(ActivatedRoute);
  const query = toSignal(route.queryParams, { initialValue: route.snapshot.queryParams });
  const isGuest = !inject(AppVariables).customerId;
  if (isGuest || needed.some((name) => !query()[name])) {
    const path = isGuest ? '/sign-in' : '/service-booking-history';
    void inject(NavController).navigateRoot(path, { replaceUrl: true });
  }
  return query;
}
