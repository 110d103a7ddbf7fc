import { inject } from '@angular/core';
import { RedirectCommand, Router, type NavigationError } from '@angular/router';
import { AppVariables, builtInFirstPage } from '../utility/app-variables.ts';
import { isMissingCode } from '../utility/asking/failures.ts';

/** If the first page that the operator's settings name doesn't exist, this opens the built-in first page instead. */
export function replaceMissingFirstPage({ error, url }: NavigationError): RedirectCommand | undefined {
  const values = inject(AppVariables);
  const { CustomerAppOnAppInitFirstPagePath: firstPage } = values;
  if (url !== firstPage || firstPage === builtInFirstPage || isMissingCode(error)) return undefined;
  values.CustomerAppOnAppInitFirstPagePath = builtInFirstPage;
  return new RedirectCommand(inject(Router).parseUrl(builtInFirstPage));
}
