import { Component, computed, inject, input, signal, type OnInit } from '@angular/core';
import { addIcons } from 'ionicons';
import { close } from 'ionicons/icons';
import { BookingType } from '../../../common/enums.ts';
import { IONIC } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import type { ServiceOffer } from '../../../records/booking.ts';
import { EventsService } from '../../../services/events.service.ts';
import { VendorService } from '../../../services/server/vendor.service.ts';
import { hasReason } from '../../../utility/asking/failures.ts';
import { Busy } from '../../../utility/busy.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { Loading } from '../../../utility/lists/loading.ts';
import { pageCloser } from '../../../utility/pages/page-closer.ts';

addIcons({ close });

/** Adds further services of the same provider to the service cart. An event tells the cart page to load again. */
@Component({
  selector: 'app-service-booking-cart-add-services',
  templateUrl: './service-booking-cart-add-services.page.html',
  styleUrl: './service-booking-cart-add-services.page.css',
  imports: [IONIC, SHARED],
})
export class ServiceBookingCartAdditionalServicesPage implements OnInit {
  readonly partnerId = input(0);
  readonly isInCall = input(false);
  readonly tempOrderNo = input<number | string>('');
  readonly alreadyAddedServiceIds = input<number[]>([]);

  private readonly common = inject(CommonUtility);
  private readonly dismiss = pageCloser<never>();
  private readonly events = inject(EventsService);
  private readonly vendorService = inject(VendorService);

  protected readonly placeholders = this.common.emptyArrayIteration(7);
  protected readonly services = signal<ServiceOffer[]>([]);
  protected readonly loading = new Loading();
  protected readonly checkedServiceIds = signal<ReadonlySet<number>>(new Set());
  protected readonly adding = new Busy();
  private readonly selectedServiceIds = computed(() =>
    this.services()
      .map(({ ServiceId }) => ServiceId)
      .filter((id) => this.checkedServiceIds().has(id)),
  );
  private readonly criteria = computed(() => ({
    PartnerId: this.partnerId(),
    IsInCall: this.isInCall(),
    BookingType: BookingType.OnDemand,
  }));

  ngOnInit(): void {
    void this.getPartnerServices();
  }

  protected getPartnerServices(): Promise<void> {
    return this.loading.run(async () => {
      const request = this.vendorService.partnerServicesForSelectedCriteria(this.criteria());
      const { Services = [] } = (await this.common.ask(request, 'l')) ?? {};
      this.services.set(Services.filter(({ ServiceId }) => !this.alreadyAddedServiceIds().includes(ServiceId)));
    });
  }

  protected setChecked(id: number, isChecked: boolean): void {
    const others = [...this.checkedServiceIds()].filter((other) => other !== id);
    this.checkedServiceIds.set(new Set(isChecked ? [...others, id] : others));
  }

  protected addServicesIntoCart(): Promise<void> {
    return this.adding.run(async () => {
      const servicesToAdd = {
        TempParentOrderNo: this.tempOrderNo(),
        ServiceIds: this.selectedServiceIds(),
        ...this.criteria(),
      };
      try {
        await this.common.require(this.vendorService.addServicesIntoCart(servicesToAdd), 'a');
      } catch (failure) {
        this.common.showFailure(failure);
        if (!hasReason(failure)) return;
        // Perhaps a service is no longer offered, or the cart was booked on another device.
        this.events.publishAddServiceInCartEventData(true);
        return this.getPartnerServices();
      }
      this.events.publishAddServiceInCartEventData(true);
      await this.dismiss();
    });
  }

  protected closeModal(): void {
    void this.dismiss();
  }
}
