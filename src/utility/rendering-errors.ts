import { Service, type ErrorHandler } from '@angular/core';

/** Logs errors of Angular, and remembers that there was one, since the data on the page may have caused it. */
@Service()
export class RenderingErrors implements ErrorHandler {
  hasAny = false;

  handleError(error: unknown): void {
    this.hasAny = true;
    console.error(error);
  }
}
