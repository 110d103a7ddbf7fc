import { Service, type ErrorHandler } from '@angular/core';

/**
 * Logs the errors that Angular reports. After an error the home page no longer stores its data for the next visit,
 * because that data may have caused it.
 */
@Service()
export class RenderingErrors implements ErrorHandler {
  hasErrors = false;

  handleError(error: unknown): void {
    this.hasErrors = true;
    console.error(error);
  }
}
