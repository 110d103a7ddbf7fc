import { Service } from '@angular/core';
import { BehaviorSubject, Subject, type Observable } from 'rxjs';
import type { BookmarkRequest } from '../records/storefront.ts';
import type { AppVariables } from '../utility/app-variables.ts';

export interface CancelledSubscription {
  isSubscriptionCancel: boolean;
  pageName: string;
}

const publish =
  <T>(channel: Subject<T>) =>
  (value: T): void =>
    channel.next(value);
const listen =
  <T>(channel: Subject<T>) =>
  (): Observable<T> =>
    channel;

/** Events with which pages tell each other about changes. Every page must unsubscribe when it is destroyed. */
@Service()
export class EventsService {
  readonly memberMenuFetchedSubject = new Subject<boolean>();
  readonly publishMemberMenuFetchedSubmitObservable = publish(this.memberMenuFetchedSubject);
  readonly getMemberMenuFetchedSubmitObservable = listen(this.memberMenuFetchedSubject);

  readonly getAppValues = new Subject<boolean>();
  readonly publishGetAppValuesObservable = publish(this.getAppValues);
  readonly getAppValuesObservable = listen(this.getAppValues);

  readonly profileImage = new Subject<string>();
  readonly publishProfileImageObservable = publish(this.profileImage);
  readonly getProfileImageObservable = listen(this.profileImage);

  readonly addMoneyRequestSubject = new Subject<boolean>();
  readonly publishAddmoneyRequestData = publish(this.addMoneyRequestSubject);
  readonly getAddMoneyRequestData = listen(this.addMoneyRequestSubject);

  readonly enCashRequestSubject = new Subject<boolean>();
  readonly publishEnCashRequestData = publish(this.enCashRequestSubject);
  readonly getEnCashRequestData = listen(this.enCashRequestSubject);

  readonly SupportEvent = new Subject<boolean>();
  readonly publishupportEventData = publish(this.SupportEvent);
  readonly getSupportEventObservable = listen(this.SupportEvent);

  readonly addReviewEvent = new Subject<boolean>();
  readonly publishReviewtEventData = publish(this.addReviewEvent);
  readonly getReviewEventObservable = listen(this.addReviewEvent);

  readonly addServiceInCartEvent = new Subject<boolean>();
  readonly publishAddServiceInCartEventData = publish(this.addServiceInCartEvent);
  readonly getAddServiceInCartEventObservable = listen(this.addServiceInCartEvent);

  readonly addAddtionalInfoCartEvent = new Subject<string>();
  readonly publishAddAddtionalInfoCartEventData = publish(this.addAddtionalInfoCartEvent);
  readonly getAddAddtionalInfoCartEventObservable = listen(this.addAddtionalInfoCartEvent);

  readonly cancelBookingServiceEvent = new Subject<boolean>();
  readonly publishCancelBookingServiceEventData = publish(this.cancelBookingServiceEvent);
  readonly getcancelBookingServicEventObservable = listen(this.cancelBookingServiceEvent);

  readonly locationEvent = new Subject<boolean>();
  readonly publishlocationEventData = publish(this.locationEvent);
  readonly getlocationEventObservable = listen(this.locationEvent);

  readonly reloadedNotificatiocount = new Subject<boolean>();
  /** Fires when the currency has changed, and with it the prices of products. */
  readonly reloadedhomepageProduct = new Subject<boolean>();

  readonly FilterData = new Subject<AppVariables['filterModel']>();
  readonly setnearByVendorEvent = publish(this.FilterData);
  readonly getnearByVendorObservable = listen(this.FilterData);

  readonly isaddressAvailable = new Subject<number>();
  readonly isAddressAvailableEvent = publish(this.isaddressAvailable);
  readonly isAddressAvailableObservable = listen(this.isaddressAvailable);

  readonly isRemoveFromfavourite = new Subject<BookmarkRequest>();
  readonly removerFromfavouriteSend = publish(this.isRemoveFromfavourite);
  readonly removerFromfavouriteObservable = listen(this.isRemoveFromfavourite);

  readonly productName = new BehaviorSubject<string | undefined>(undefined);

  readonly isSubscriptionCancel = new Subject<CancelledSubscription>();
  readonly publishSubscriptionCancelObservable = publish(this.isSubscriptionCancel);
  readonly getSubscriptionCancelObservable = listen(this.isSubscriptionCancel);

  // The following events have no effect yet: nothing sends them, or nothing listens to them.

  readonly selectLanguageChangeSubject = new Subject<boolean>();
  readonly getAppLanguageChangeObservable = listen(this.selectLanguageChangeSubject);

  readonly locationEnabled = new Subject<boolean>();
  readonly publishOnLocationEnabledObservable = publish(this.locationEnabled);
  readonly getOnLocationEnabledObservable = listen(this.locationEnabled);

  readonly InvoiceDownload = new Subject<boolean>();
  readonly publishInvoiceDownloadEventData = publish(this.InvoiceDownload);
  readonly getInvoiceDownloadEventObservable = listen(this.InvoiceDownload);

  readonly OrderListEvent = new Subject<boolean>();
  readonly publishOrderListEventData = publish(this.OrderListEvent);
  readonly getOrderListEventObservable = listen(this.OrderListEvent);

  readonly shopTypeSelected = new Subject<boolean>();
  readonly selectShopTypeEvent = publish(this.shopTypeSelected);
  readonly selectShopTypeObservable = listen(this.shopTypeSelected);

  readonly nearByVendorInfinitData = new Subject<unknown>();
  readonly setnearByVendorinfiniteEvent = publish(this.nearByVendorInfinitData);
  readonly getnearByVendorinfiniteEvent = listen(this.nearByVendorInfinitData);

  readonly aboutPage = new Subject<{ Name: string }>();
  readonly publishAboutObservable = publish(this.aboutPage);
  readonly getAboutObservable = listen(this.aboutPage);
}
