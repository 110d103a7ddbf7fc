import { Service } from '@angular/core';
import { AccountApi } from './account-api.ts';

/** Account, orders of the general shop, services, chat and tickets. */
@Service()
export class AppApiService extends AccountApi {}
