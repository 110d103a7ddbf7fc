import { Service } from '@angular/core';

@Service()
export class AnalyticsService {
  /** Nobody's way through the application is recorded. */
  pageTracker(_page: string): void {}
}
