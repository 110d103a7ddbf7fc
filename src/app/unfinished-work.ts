import type { Injector } from '@angular/core';
import { NavigationEnd, Router } from '@angular/router';
import { filter, firstValueFrom, interval, map, startWith } from 'rxjs';
import { Attempt } from '../utility/messages/messages.ts';
import { topDialog } from '../utility/pages/overlays.ts';
import { Stack } from '../utility/pages/stack.ts';
import { purchasePaths } from './routes/buying.ts';

const checkAfterMs = 1000;

/**
 * Watches what a restart would interrupt: a purchase, a form with something typed, or an open dialog. Returns a function
 * that waits until there is none.
 */
export function watchUnfinishedWork(injector: Injector): () => Promise<unknown> {
  const router = injector.get(Router);
  const stack = injector.get(Stack);
  let typedFields: HTMLInputElement[] = [];
  let isBuying = false;

  document.addEventListener('input', ({ target }) => {
    typedFields = [...new Set([...typedFields, target as HTMLInputElement])].filter(({ isConnected }) => isConnected);
  });
  router.events
    .pipe(
      filter((event) => event instanceof NavigationEnd),
      map(({ urlAfterRedirects }) => urlAfterRedirects),
      startWith(router.url),
    )
    .subscribe((url) => {
      // A purchase goes on while the customer looks at another page above it, such as the terms.
      isBuying = purchasePaths.includes(url.slice(1).split(/[?;]/)[0]) || (isBuying && !!stack.outlet?.canGoBack());
    });

  const isFree = () =>
    !isBuying &&
    !typedFields.some(({ isConnected, value }) => isConnected && value) &&
    !topDialog() &&
    !Attempt.running.size &&
    !stack.isChangingPage;
  return () => firstValueFrom(interval(checkAfterMs).pipe(startWith(0), filter(isFree)));
}
