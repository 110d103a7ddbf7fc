import { Service } from '@angular/core';
import { environment } from '../../environments/environment.ts';
import { isOnDevice } from '../../platform/device.ts';
import type { ReplyWith, TextReply } from '../../records/envelope.ts';
import type { AppLoadInfo, CustomerNotification, Language, LocaleResource } from '../../records/shell.ts';
import type { AppLinkData } from '../../records/storefront.ts';
import { ApiService } from './api-service.ts';

/**
 * Requests for start-up, language, menu, notifications and sign-out. Every visit loads this file, so put other requests
 * into another service.
 */
@Service()
export class ShellApi extends ApiService {
  // ---- start-up and language

  appLoadInfo() {
    return this.get<ReplyWith<AppLoadInfo, 'a'>>('Common', 'GetAppLoadInformation').fillMissing({
      a: { LanguageList: [], ShopTypeList: [], CurrencyList: [] },
    });
  }

  fetchLocaleResources() {
    return this.get<ReplyWith<LocaleResource[]>>('Common', 'FetchLocaleResources', {
      l: this.languageId,
    }).fillMissing({ r: [] });
  }

  setLanguage(languageId: number) {
    return this.post<ReplyWith<Language> & TextReply<'h'>>('Common', 'SetLanguage', {
      r: this.encryptJson(languageId),
      cid: this.getCustomerId(),
    });
  }

  getGetAppLinkData() {
    return this.get<ReplyWith<AppLinkData[]>>('Common', 'GetAppLinkData').fillMissing({ r: [] });
  }

  getCustomerInfo() {
    return this.get<ReplyWith<{ Username: string; FullName: string }>>('Customer', 'GetCustomerMenuInfo');
  }

  // ---- notifications

  getNotificationCount() {
    return this.get<ReplyWith<{ notificationCount: number }>>('Notifications', 'NotificationCount');
  }

  getNotifications({ PageNumber, PageSize }: { PageNumber: number; PageSize: number }) {
    return this.get<ReplyWith<CustomerNotification[]>>('Notifications', 'GetAllNotificationByCustomerId', {
      CustomerId: this.getCustomerId(),
      pageIndex: PageNumber,
      pageSize: PageSize,
    }).fillMissing({ r: [] });
  }

  DeleteNotification(notificationId: number) {
    return this.get<TextReply<'SuccessMessage'>>('Notifications', 'DeleteNotification', {
      notificationId,
      languageId: this.languageId,
    });
  }

  // ---- sign-out

  /** The id for push notifications: on phones the one from the push service, in browsers a fixed one. */
  get pushId(): string | undefined {
    return isOnDevice() ? this.common.storedText('OneSignalPushPlayerId') : environment.webPushId;
  }

  logOutuser() {
    return this.post('Customer', 'Logout', {
      a: this.pushId ?? '',
      cid: this.getCustomerId(),
    });
  }
}
