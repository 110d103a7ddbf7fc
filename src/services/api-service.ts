import { Directive, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import type { ApiReply, Encrypted } from '../records/envelope.ts';
import { AppConstant } from '../utility/app-constant.ts';
import { AppVariables } from '../utility/app-variables.ts';
import { CommonUtility } from '../utility/common-utility.ts';
import { BaseApiProvider, type QueryPair } from './base-api-provider.ts';

export const { Action, Controller } = AppConstant;

type Name<Table> = Table[keyof Table];

/** What the API services share: the client and the ways in which a value travels. */
@Directive()
export abstract class ApiService {
  protected readonly baseApi = inject(BaseApiProvider);
  protected readonly common = inject(CommonUtility);
  protected readonly values = inject(AppVariables);

  protected get<Reply = ApiReply>(
    controller: Name<typeof Controller>,
    action: Name<typeof Action>,
    query: readonly QueryPair[] = [],
  ): Observable<Reply> {
    return this.baseApi.getApiCall<Reply>(controller, action, query);
  }

  protected post<Reply = ApiReply>(
    controller: Name<typeof Controller>,
    action: Name<typeof Action>,
    body: unknown,
  ): Observable<Reply> {
    return this.baseApi.postApiCall<Reply>(controller, action, body);
  }

  /** Enciphers a single value as its text. */
  protected text<T>(value: T): Encrypted<T> {
    return this.common.StringEncryption(value);
  }

  /** Enciphers a record, a list or a single value as JSON. */
  protected json<T>(value: T): Encrypted<T> {
    return this.common.StringEncryption(JSON.stringify(value)) as Encrypted<T>;
  }

  /** The signed-in customer; JSON leaves the key out for a guest. */
  protected get cid(): number | undefined {
    return this.values.customerId || undefined;
  }
}
