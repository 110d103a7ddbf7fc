/*
 * Carries notices between parts of the app that don't know each other. Most channels are a subject
 * with two functions built on it: one sends a value, the other hands out the channel for
 * subscribing. Values reach the current subscribers synchronously, within the publishing call. A
 * plain subject keeps nothing, so whoever subscribes later misses earlier values; the product name
 * is the exception and replays its latest one.
 */
import { Service } from '@angular/core';
import { BehaviorSubject, Subject, type Observable } from 'rxjs';
import type { BookmarkRequest } from '../records/storefront.ts';
import type { AppVariables } from '../utility/app-variables.ts';

/**
 * Sent as one value, so that a subscriber can tell from `pageName` which page the cancellation
 * concerns.
 */
export interface CancelledSubscription {
  isSubscriptionCancel: boolean;
  pageName: string;
}

/**
 * Returns a function bound to its channel and not to `this`, so it can be passed on as a callback
 * by itself.
 */
const createPublisher =
  <T>(channel: Subject<T>) =>
  (value: T): void =>
    channel.next(value);
/** Creates a function that returns the channel for subscribers. */
const createGetter =
  <T>(channel: Subject<T>) =>
  (): Observable<T> =>
    channel;

/** Events with which pages tell each other about changes. Every page must unsubscribe when it is destroyed. */
@Service()
export class EventsService {
  /**
   * Fields are initialised from top to bottom, so a subject has to stand above the publisher and
   * the getter that take it as argument. Moved below them, it would still be undefined when they
   * capture it.
   */
  readonly memberMenuFetchedSubject = new Subject<boolean>();
  readonly publishMemberMenuFetchedSubmitObservable = createPublisher(this.memberMenuFetchedSubject);
  readonly getMemberMenuFetchedSubmitObservable = createGetter(this.memberMenuFetchedSubject);

  readonly getAppValues = new Subject<boolean>();
  readonly publishGetAppValuesObservable = createPublisher(this.getAppValues);
  readonly getAppValuesObservable = createGetter(this.getAppValues);

  readonly profileImage = new Subject<string>();
  readonly publishProfileImageObservable = createPublisher(this.profileImage);
  readonly getProfileImageObservable = createGetter(this.profileImage);

  readonly addMoneyRequestSubject = new Subject<boolean>();
  readonly publishAddmoneyRequestData = createPublisher(this.addMoneyRequestSubject);
  readonly getAddMoneyRequestData = createGetter(this.addMoneyRequestSubject);

  readonly enCashRequestSubject = new Subject<boolean>();
  readonly publishEnCashRequestData = createPublisher(this.enCashRequestSubject);
  readonly getEnCashRequestData = createGetter(this.enCashRequestSubject);

  readonly SupportEvent = new Subject<boolean>();
  readonly publishupportEventData = createPublisher(this.SupportEvent);
  readonly getSupportEventObservable = createGetter(this.SupportEvent);

  readonly addReviewEvent = new Subject<boolean>();
  readonly publishReviewtEventData = createPublisher(this.addReviewEvent);
  readonly getReviewEventObservable = createGetter(this.addReviewEvent);

  readonly addServiceInCartEvent = new Subject<boolean>();
  readonly publishAddServiceInCartEventData = createPublisher(this.addServiceInCartEvent);
  readonly getAddServiceInCartEventObservable = createGetter(this.addServiceInCartEvent);

  readonly addAddtionalInfoCartEvent = new Subject<string>();
  readonly publishAddAddtionalInfoCartEventData = createPublisher(this.addAddtionalInfoCartEvent);
  readonly getAddAddtionalInfoCartEventObservable = createGetter(this.addAddtionalInfoCartEvent);

  readonly cancelBookingServiceEvent = new Subject<boolean>();
  readonly publishCancelBookingServiceEventData = createPublisher(this.cancelBookingServiceEvent);
  readonly getcancelBookingServicEventObservable = createGetter(this.cancelBookingServiceEvent);

  /**
   * DeliveryPlace sends true here when the stored address has other coordinates than the server's
   * copy. An edit that leaves latitude and longitude alone sends nothing from there.
   */
  readonly locationEvent = new Subject<boolean>();
  readonly publishlocationEventData = createPublisher(this.locationEvent);
  readonly getlocationEventObservable = createGetter(this.locationEvent);

  /**
   * This channel and the next have no publisher or getter of their own: code calls `next` and
   * `subscribe` on the subject itself.
   */
  readonly reloadedNotificatiocount = new Subject<boolean>();
  /** Fires when the currency has changed, and with it the prices of products. */
  readonly reloadedhomepageProduct = new Subject<boolean>();

  /**
   * The value's type is taken from the filter in AppVariables, so a change there shows up here at
   * compile time. The import is for types and adds no dependency at run time.
   */
  readonly FilterData = new Subject<AppVariables['filterModel']>();
  readonly setnearByVendorEvent = createPublisher(this.FilterData);
  readonly getnearByVendorObservable = createGetter(this.FilterData);

  readonly isaddressAvailable = new Subject<number>();
  readonly isAddressAvailableEvent = createPublisher(this.isaddressAvailable);
  readonly isAddressAvailableObservable = createGetter(this.isaddressAvailable);

  /**
   * FavouritesService sends the request that removed a mark, after the server has accepted it. It
   * holds either a ProductId or a VendorId, so a subscriber has to check which one is there.
   */
  readonly isRemoveFromfavourite = new Subject<BookmarkRequest>();
  readonly removerFromfavouriteSend = createPublisher(this.isRemoveFromfavourite);
  readonly removerFromfavouriteObservable = createGetter(this.isRemoveFromfavourite);

  /**
   * A new subscriber gets the current name at once, and undefined as long as none has been set.
   * Subscribers must therefore cope with undefined.
   */
  readonly productName = new BehaviorSubject<string | undefined>(undefined);

  readonly isSubscriptionCancel = new Subject<CancelledSubscription>();
  readonly publishSubscriptionCancelObservable = createPublisher(this.isSubscriptionCancel);
  readonly getSubscriptionCancelObservable = createGetter(this.isSubscriptionCancel);
}
