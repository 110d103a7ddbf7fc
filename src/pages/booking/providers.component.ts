/*
 * Loads providers page by page, shows them as cards and lets the customer sort them. The parent
 * supplies `search`, which turns paging values into a request; the paged list calls it and reads
 * the providers from each reply. A new sorting or a new place clears the list and starts it again
 * from the beginning. The parent also has to call `enter` whenever its page comes to the front,
 * since a changed place is noticed only there.
 */
import { Component, booleanAttribute, inject, input, output, signal, viewChild, type OnInit } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { addIcons } from 'ionicons';
import { checkmark } from 'ionicons/icons';
import type { Observable } from 'rxjs';
import { ProviderSorting } from '../../common/enums.ts';
import { IONIC } from '../../components/kit.ts';
import { SHARED } from '../../components/shared.ts';
import type { FoundProviders, ServiceProvider } from '../../records/booking.ts';
import type { ReplyWith } from '../../records/envelope.ts';
import { newPlaceDetector } from '../../services/place/delivery-place.service.ts';
import { AppVariables } from '../../utility/app-variables.ts';
import { CommonUtility } from '../../utility/common-utility.ts';
import { PagedList } from '../../utility/lists/paged-list.ts';
import { Dialogs } from '../../utility/messages/dialogs.ts';
import { ProviderCardsComponent } from './provider-cards.component.ts';
import { withFreshPicture, type ProviderPaging } from './provider-search.ts';

/**
 * Maps the label key of each menu entry to the value that goes into the search as
 * `SortingOptions`. The menu lists the entries in this order.
 */
const sortings = {
  'sorting.ratinghightolow': ProviderSorting.BestRated,
  'sorting.distangelhightolow': ProviderSorting.Farthest,
  'sorting.nameascending': ProviderSorting.NameAscending,
  'sorting.namedescending': ProviderSorting.NameDescending,
};

addIcons({ checkmark });

/** The content of pages that show only a list of providers: their cards, and a menu to sort them. */
@Component({
  selector: 'app-providers',
  template: `
    <app-app-header
      titleText="Service Booking VendorList"
      [toShowTitle]="true"
      [backButton]="true"
      [toShowfunnelButton]="true"
      (openSorting)="sortingOptions()"
    />
    <ion-content>
      <main class="page">
        <app-provider-cards [list]="providers" [hint]="hint()" (chosen)="chosen.emit($event)" />
      </main>
    </ion-content>
  `,
  styles: `
    :host {
      display: contents;
    }
    .page {
      padding-top: 0;
    }
  `,
  imports: [IONIC, SHARED, ProviderCardsComponent],
})
export class ProvidersComponent implements OnInit {
  /**
   * A function rather than a finished request, because each page of the list needs a request with
   * its own paging. It is read anew for each page.
   */
  readonly search = input.required<(paging: ProviderPaging) => Observable<ReplyWith<FoundProviders>>>();
  /** The label key of the text for an empty list. */
  readonly hint = input('');
  /** Whether the pictures are loaded again from the server instead of the browser's cache. */
  readonly hasFreshPictures = input(false, { transform: booleanAttribute });
  readonly chosen = output<ServiceProvider>();

  private readonly common = inject(CommonUtility);
  private readonly content = viewChild.required(IonContent);
  private readonly dialogs = inject(Dialogs);
  private readonly hasNewPlace = newPlaceDetector();
  private readonly pageSize = inject(AppVariables).recordPerPageCount;
  /** 0 until the customer has chosen how to sort. */
  private readonly sorting = signal(0);

  /**
   * The list gets the same page size as the request, so it knows how many providers a reply was
   * asked for.
   */
  protected readonly providers = new PagedList<ServiceProvider, FoundProviders>(
    ({ offset }) => {
      // The position is given by `startIndex` alone; `PageNo` stays 0 for later pages too. The
      // sorting is read at the time of each request, so it has to be set before a restart.
      const paging = { startIndex: offset, RecordCount: this.pageSize, PageNo: 0, SortingOptions: this.sorting() };
      return this.common.ask(this.search()(paging), 'r');
    },
    {
      read: ({ Partners }) => (this.hasFreshPictures() ? Partners.map(withFreshPicture) : Partners),
      pageSize: this.pageSize,
      // Failures to load are reported to the customer here, which is why the callers of `restart`
      // don't wait for it.
      onFailure: (failure) => this.common.showRefusal(failure),
    },
  );

  /**
   * The first load can't start in the constructor, because `search` is a required input and
   * reading it before it is set throws.
   */
  ngOnInit(): void {
    void this.providers.restart();
  }

  /** The page calls this when it comes to the front. */
  enter(): void {
    // The providers on show were found for the former place, so they are cleared at once. If the
    // place is the same, the list stays as it is.
    if (this.hasNewPlace()) void this.providers.restart({ clear: true });
  }

  /**
   * Offers the sortings as a menu and hands a changed choice to `onSotringOptionSelect`.
   */
  protected async sortingOptions(): Promise<void> {
    const label = (key: string) => this.common.getLanguageResoureString(key);
    const choices = Object.entries(sortings).map(([key, data]) => {
      const isChosen = data === this.sorting();
      // Tells screen readers which entry is chosen, as the checkmark does for the eye.
      const htmlAttributes = { role: 'radio', 'aria-checked': String(isChosen) };
      return { text: label(key), data, icon: isChosen ? 'checkmark' : undefined, htmlAttributes };
    });
    const sorting = await this.dialogs.choose(choices, { header: label('name.sort'), cancel: label('close') });
    // Closing the menu gives no sorting, and choosing the current one changes nothing, so neither
    // loads the list again.
    if (sorting && sorting !== this.sorting()) this.onSotringOptionSelect(sorting);
  }

  private onSotringOptionSelect(sorting: ProviderSorting): void {
    // Set before the restart below, whose request already reads the new value.
    this.sorting.set(sorting);
    // The new list begins with its first provider, so a customer who had scrolled down has to be
    // brought back to the top.
    void this.content().scrollToTop();
    void this.providers.restart({ clear: true });
  }
}
