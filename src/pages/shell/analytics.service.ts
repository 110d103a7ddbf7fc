import { Service } from '@angular/core';

@Service()
export class AnalyticsService {
  /** Does nothing, as page visits aren't recorded. */
  pageTracker(_page: string): void {}
}
