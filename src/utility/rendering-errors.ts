import { Service, type ErrorHandler } from '@angular/core';

/** Logs what Angular could not show, and remembers it: what was to be shown may be the reason. */
@Service()
export class RenderingErrors implements ErrorHandler {
  hasAny = false;

  handleError(error: unknown): void {
    this.hasAny = true;
    console.error(error);
  }
}
