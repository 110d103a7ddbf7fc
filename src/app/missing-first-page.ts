import { inject } from '@angular/core';
import { RedirectCommand, Router, type NavigationError } from '@angular/router';
import { AppVariables, builtInFirstPage } from '../utility/app-variables.ts';
import { isCodeNotLoaded } from '../utility/asking/failures.ts';

/** Opens the built-in first page if the first page in the operator's settings doesn't exist. */
export function replaceMissingFirstPage({ error, url }: NavigationError): RedirectCommand | undefined {
  const values = inject(AppVariables);
  const { CustomerAppOnAppInitFirstPagePath: firstPage } = values;
  if (url !== firstPage || firstPage === builtInFirstPage || isCodeNotLoaded(error)) return undefined;
  values.CustomerAppOnAppInitFirstPagePath = builtInFirstPage;
  return new RedirectCommand(inject(Router).parseUrl(builtInFirstPage));
}
