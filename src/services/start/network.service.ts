/*
 * Offers the platform's network state as an Angular service; callers of `getNetworkStatus` share
 * the one observable in `online$`.
 */
import { Service } from '@angular/core';
import type { Observable } from 'rxjs';
import { isOnline, networkChanges } from '../../platform/network.ts';

@Service()
export class NetworkService {
  readonly online$ = networkChanges();

  getNetworkStatus(): Observable<boolean> {
    return this.online$;
  }

  isOnline(): Promise<boolean> {
    return isOnline();
  }
}
