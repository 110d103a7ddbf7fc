import { Directive, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import type { ActionName, ControllerName } from '../../common/app-constant.ts';
import { timeoutsMs } from '../../platform/request.ts';
import type { ApiReply, BrowserFileUpload, Encrypted } from '../../records/envelope.ts';
import type { NoFieldsToFill, ReplyFieldsToFill } from '../../records/fields-to-fill.ts';
import { AppVariables } from '../../utility/app-variables.ts';
import { completeReply } from '../../utility/asking/replies.ts';
import { CommonUtility } from '../../utility/common-utility.ts';
import { DeliveryPlace } from '../place/delivery-place.service.ts';
import { BaseApiProvider } from './base-api-provider.ts';

/**
 * A request to the server. If its reply contains lists or records, the caller has to name them with `fillMissing`
 * before it can send the request. If the server leaves out a list, the caller then gets an empty list.
 */
type ApiRequest<Reply> =
  NoFieldsToFill extends ReplyFieldsToFill<Reply>
    ? Observable<Reply>
    : { fillMissing(parts: ReplyFieldsToFill<Reply>): Observable<Reply> };

function toApiRequest<Reply>(request: Observable<Reply>): ApiRequest<Reply> {
  const fillMissing = (parts: object) => request.pipe(completeReply(parts));
  return Object.assign(request, { fillMissing }) as unknown as ApiRequest<Reply>;
}

@Directive()
export abstract class ApiService {
  protected readonly baseApi = inject(BaseApiProvider);
  protected readonly common = inject(CommonUtility);
  protected readonly place = inject(DeliveryPlace);
  protected readonly values = inject(AppVariables);

  protected get<Reply = ApiReply>(
    controller: ControllerName,
    action: ActionName,
    query: Readonly<Record<string, unknown>> = {},
  ): ApiRequest<Reply> {
    return toApiRequest(this.baseApi.getApiCall<Reply>(controller, action, Object.entries(query)));
  }

  protected post<Reply = ApiReply>(controller: ControllerName, action: ActionName, body?: unknown): ApiRequest<Reply> {
    return toApiRequest(this.baseApi.postApiCall<Reply>(controller, action, body));
  }

  protected postFile<Reply>(
    controller: ControllerName,
    action: ActionName,
    file: BrowserFileUpload,
  ): ApiRequest<Reply> {
    return toApiRequest(
      this.baseApi.postApiCall<Reply>(controller, action, { s: this.encryptJson(file) }, timeoutsMs.file),
    );
  }

  /** Encrypts a value as it is. Unlike `encryptJson`, it puts no quotes around a text. */
  protected encryptText<T>(value: T): Encrypted<T> {
    return this.common.StringEncryption(value);
  }

  /** Encrypts a value as JSON; undefined becomes null. */
  protected encryptJson<T>(value: T): Encrypted<T> {
    return this.common.StringEncryption(JSON.stringify(value ?? null)) as Encrypted<T>;
  }

  /** The customer's id. For a guest it is undefined, so that `JSON.stringify` leaves the field out of the request. */
  getCustomerId(): number | undefined {
    return this.values.customerId || undefined;
  }

  /** The id of the saved address to deliver to; 0 if the place of delivery isn't a saved address. */
  getSelectedAddressId(): number {
    return this.place.address()?.Id ?? 0;
  }

  protected get languageId(): number {
    return this.values.selectedLanguageId;
  }

  protected get shopTypeId(): number {
    return this.values.shopType.Id ?? 0;
  }
}
