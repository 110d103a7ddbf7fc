import { Service } from '@angular/core';

@Service()
export class AnalyticsService {
  /** Does nothing, as no analytics tool is connected. */
  pageTracker(_page: string): void {}
}
