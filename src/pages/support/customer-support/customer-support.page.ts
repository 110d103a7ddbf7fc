/*
 * Lists the customer's enquiries one page at a time and leads on to the pages for adding an
 * enquiry and for signing in. The constructor and each truthy support event go through the same
 * loading method. It first sets the flag for a missing sign-in, then restarts the paged list if
 * the customer is signed in. The list calls back with a page number whenever it needs records.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { NavController } from '@ionic/angular/nav-controller';
import { addIcons } from 'ionicons';
import { add } from 'ionicons/icons';
import { IONIC } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import type { Enquiry } from '../../../records/support.ts';
import { EventsService } from '../../../services/events.service.ts';
import { EnquiryService } from '../../../services/server/enquiry.service.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { PagedList } from '../../../utility/lists/paged-list.ts';

addIcons({ add });

@Component({
  selector: 'app-customer-support',
  templateUrl: './customer-support.page.html',
  imports: [IONIC, SHARED],
})
export class CustomerSupportPage {
  private readonly common = inject(CommonUtility);
  private readonly enquiryService = inject(EnquiryService);
  private readonly navigation = inject(NavController);
  private readonly values = inject(AppVariables);

  /**
   * `values` must be declared above, because `pageSize` is read while the fields are initialised.
   * `getReportList` sends the same count, so the list and the request agree on the length of a
   * page.
   */
  protected readonly enquiries = new PagedList(({ page }) => this.getReportList(page), {
    pageSize: this.values.recordPerPageCount,
  });
  /**
   * True if nobody is signed in, so it is the opposite of `isLoggedIn`.
   */
  protected readonly isCheckLogin = signal(false);
  protected readonly toShowSupportReloadButton = computed(() => !this.enquiries.isLoading());

  constructor() {
    this.loadEnquiries();
    // `inject` and `takeUntilDestroyed` without an argument work only in an injection context, so
    // the subscription has to be made in the constructor.
    inject(EventsService)
      .getSupportEventObservable()
      .pipe(takeUntilDestroyed())
      .subscribe((isChanged) => isChanged && this.loadEnquiries());
  }

  private loadEnquiries(): void {
    this.isCheckLogin.set(!this.values.isLoggedIn);
    if (this.values.isLoggedIn) void this.enquiries.restart({ clear: true });
  }

  private getReportList(PageNumber: number): Promise<readonly Enquiry[]> {
    const paging = { PageNumber, PageSize: this.values.recordPerPageCount };
    return this.common.askWithStatusCheck(this.enquiryService.GetAllEnquirySubjectReport(paging), 'r');
  }

  protected redirectToAddSupportPage(): void {
    void this.navigation.navigateForward('/add-support-page');
  }

  protected redirectToSignPage(): void {
    void this.navigation.navigateRoot('/sign-in');
  }
}
