import { Service } from '@angular/core';
import { environment } from '../../environments/environment.ts';
import { onDevice } from '../../platform/device.ts';
import type { ReplyWith, TextReply } from '../../records/envelope.ts';
import type { AppLoadInfo, CustomerNotification, Language, LocaleResource } from '../../records/shell.ts';
import type { AppLinkData } from '../../records/storefront.ts';
import { ApiService } from './api-service.ts';

/** What the shell around the pages asks for. Every start carries it, so only that belongs here. */
@Service()
export class ShellApi extends ApiService {
  // ---- start-up and language

  appLoadInfo() {
    return this.get<ReplyWith<AppLoadInfo, 'a'>>('Common', 'GetAppLoadInformation').holding({
      a: { LanguageList: [], ShopTypeList: [], CurrencyList: [] },
    });
  }

  fetchLocaleResources() {
    return this.get<ReplyWith<LocaleResource[]>>('Common', 'FetchLocaleResources', {
      l: this.languageId,
    }).holding({ r: [] });
  }

  setLanguage(languageId: number) {
    return this.post<ReplyWith<Language> & TextReply<'h'>>('Common', 'SetLanguage', {
      r: this.json(languageId),
      cid: this.getCustomerId(),
    });
  }

  getGetAppLinkData() {
    return this.get<ReplyWith<AppLinkData[]>>('Common', 'GetAppLinkData').holding({ r: [] });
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
    }).holding({ r: [] });
  }

  DeleteNotification(notificationId: number) {
    return this.get<TextReply<'SuccessMessage'>>('Notifications', 'DeleteNotification', {
      notificationId,
      languageId: this.languageId,
    });
  }

  // ---- sign-out

  /** What the push service calls this device. Browsers have one name for all. */
  get pushId(): string | undefined {
    return onDevice() ? this.common.storedText('OneSignalPushPlayerId') : environment.webPushId;
  }

  /** The login ends, also on a phone that the push service has no name for yet. */
  logOutuser() {
    return this.post('Customer', 'Logout', {
      a: this.pushId ?? '',
      cid: this.getCustomerId(),
    });
  }
}
