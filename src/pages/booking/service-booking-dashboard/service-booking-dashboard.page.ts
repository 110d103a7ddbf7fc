import { Component, computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { NavController } from '@ionic/angular/nav-controller';
import { IONIC } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import type { ProviderDashboard } from '../../../records/booking.ts';
import { VendorService } from '../../../services/server/vendor.service.ts';
import { isRefusal } from '../../../utility/asking/failures.ts';
import { Busy } from '../../../utility/busy.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { Loading } from '../../../utility/lists/loading.ts';
import { Today } from '../../../utility/texts/today.ts';
import { readOutcome } from '../booking-replies.ts';

/** The page for customers who offer services. It shows their earnings and bookings, and lets them stop new bookings. */
@Component({
  selector: 'app-service-booking-dashboard',
  templateUrl: './service-booking-dashboard.page.html',
  styleUrl: './service-booking-dashboard.page.css',
  imports: [IONIC, SHARED],
})
export class ServiceBookingDashboardPage {
  private readonly common = inject(CommonUtility);
  private readonly navigation = inject(NavController);
  private readonly vendors = inject(VendorService);

  protected readonly dashboard = signal<ProviderDashboard | undefined>(undefined);
  protected readonly loading = new Loading();
  /** The server's reason for refusing the dashboard, for example because the customer offers no services. */
  protected readonly refusal = computed(() => {
    const reason = this.loading.failure()?.reason;
    return isRefusal(reason) ? reason : '';
  });

  protected readonly isAvailable = signal(false);
  /** The value of `isAvailable` that is saved on the server. */
  private savedAvailability = false;
  private readonly sending = new Busy();

  constructor() {
    const dayChanges = inject(Today).changes.pipe(takeUntilDestroyed()); // the page counts the bookings of this week
    dayChanges.subscribe(() => void this.GetVendorDashBoardData());
  }

  ionViewWillEnter(): void {
    void this.GetVendorDashBoardData();
  }

  protected GetVendorDashBoardData(): Promise<void> {
    const oldValue = this.isAvailable();
    return this.loading.refresh(async () => {
      const dashboard = await readOutcome(this.common, this.vendors.GetVendorDashBoardData());
      this.dashboard.set(dashboard);
      if (this.isAvailable() !== oldValue || this.sending.isRunning()) return; // the customer has just used the switch
      this.savedAvailability = dashboard.IsAvailable;
      this.isAvailable.set(dashboard.IsAvailable);
    });
  }

  /** Sends the new value. If the customer switches again while it is being sent, the latest value is sent next. */
  protected async changeAvailableStatus(isAvailable: boolean): Promise<void> {
    this.isAvailable.set(isAvailable);
    await this.sending.run(async () => {
      while (this.isAvailable() !== this.savedAvailability) await this.sendAvailability(this.isAvailable());
    });
  }

  private async sendAvailability(isAvailable: boolean): Promise<void> {
    try {
      await this.common.ask(this.vendors.UpdateServiceAvailableStatus(isAvailable));
      this.savedAvailability = isAvailable;
    } catch (failure) {
      this.isAvailable.set(this.savedAvailability);
      this.common.showFailure(failure);
    }
  }

  protected openServices(): void {
    void this.navigation.navigateRoot('/app/tabs/servicehome');
  }

  protected openPackages(): void {
    void this.navigation.navigateForward('/subscription');
  }
}
