import { Component, computed, effect, inject, signal, untracked } from '@angular/core';
import { addIcons } from 'ionicons';
import { chevronForward } from 'ionicons/icons';
import { IONIC } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import type { ServiceOverview, FoundProviders, ServiceProvider } from '../../../records/booking.ts';
import { AppApiService } from '../../../services/server/app-api.service.ts';
import { ServiceBookingService } from '../../../services/server/service-booking.service.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { PagedList } from '../../../utility/lists/paged-list.ts';
import { navigationState } from '../../../utility/pages/navigation-state.ts';
import { redirectIfMissing } from '../../../utility/pages/redirect-if-missing.ts';
import { ProviderCardsComponent } from '../provider-cards.component.ts';
import { keywordSearch } from '../provider-search.ts';
import { ServiceCardsComponent } from '../service-cards.component.ts';
import { ServicePages } from '../service-pages.ts';

addIcons({ chevronForward });

/** Shows the services and the providers found for a keyword. */
@Component({
  selector: 'app-search-results',
  templateUrl: './search-results.page.html',
  styles: `
    p {
      margin-bottom: var(--s4);
    }
  `,
  imports: [IONIC, ProviderCardsComponent, SHARED, ServiceCardsComponent],
})
export class SearchResultsPage {
  private readonly api = inject(AppApiService);
  private readonly common = inject(CommonUtility);
  protected readonly pages = inject(ServicePages);
  private readonly serviceBookingService = inject(ServiceBookingService);
  private readonly values = inject(AppVariables);

  private readonly state = navigationState<{ data?: { fetchPartnerOptions?: { SearchKeyword?: string } } }>();
  protected readonly keyword = computed(() => this.state()?.data?.fetchPartnerOptions?.SearchKeyword ?? '');
  protected readonly selectedSegment = signal<'Services' | 'ServiceProvider'>('Services');

  protected readonly servicesList: PagedList<ServiceOverview> = new PagedList(() => this.findServices(), {
    onFailure: (failure) => this.common.showRefusal(failure),
  });
  protected readonly serviceProviderList = new PagedList<ServiceProvider, FoundProviders>(() => this.findProviders(), {
    read: ({ Partners }) => Partners,
    onFailure: (failure) => this.common.showRefusal(failure),
  });

  constructor() {
    redirectIfMissing(this.keyword, '/service-booking-search');
    effect(() => {
      if (this.keyword()) untracked(() => this.show('Services'));
    });
  }

  protected show(segment: unknown): void {
    const isProviderTab = segment === 'ServiceProvider';
    this.selectedSegment.set(isProviderTab ? 'ServiceProvider' : 'Services');
    if (isProviderTab) void this.serviceProviderList.restart();
    else void this.servicesList.restart({ clear: true });
  }

  private async findServices(): Promise<ServiceOverview[]> {
    const search = { PageNo: 0, RecordCount: this.values.recordPerPageCount, SearchKeyword: this.keyword() };
    const { r } = await this.common.ask(this.api.getVendorAndServicesBySearch(search));
    const services = this.common.readField(r) ?? [];
    if (!Array.isArray(services)) throw services.ErrorMessage;
    return services;
  }

  private findProviders(): Promise<FoundProviders | undefined> {
    const search = keywordSearch(this.values, this.keyword());
    return this.common.ask(this.serviceBookingService.fetchServiceProviders(search), 'r');
  }

  protected chooseService(service: ServiceOverview): void {
    const { Id, IsInCall: isIncall, IsOutCall: isOutCall, Name } = service;
    this.common.keep('primaryServiceInSlotBooking', { Id, Name, isIncall, isOutCall });
    this.pages.startBooking(service);
  }
}
