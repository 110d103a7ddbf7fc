import { inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { inFront } from './in-front.ts';
import { Stack } from './stack.ts';

/**
 * Opens what has become of a purchase that is on its way. It takes the place of the page that sent it. Whoever has gone
 * on meanwhile has to see it, too, but finds what they were at below it.
 */
export function outcome(): (
  path: string,
  state?: object,
  queryParams?: Record<string, string | number>,
) => Promise<void> {
  const isInFront = inFront();
  const navigation = inject(NavController);
  const stack = inject(Stack);
  return async (path, state, queryParams) => {
    if (isInFront()) await stack.finish(path, state, queryParams);
    else await navigation.navigateForward(path, { state, queryParams });
  };
}
