import { Component, computed } from '@angular/core';
import { KIT } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import type { ProviderReview } from '../../../records/booking.ts';
import { navigationState } from '../../../utility/pages/navigation-state.ts';
import { ProviderReviewComponent } from '../provider-review.component.ts';

/** What the last page has handed over as JSON text; nothing where it is none. */
function handedOver<T>(text: string | undefined): T | undefined {
  try {
    return JSON.parse(text ?? '') as T;
  } catch {
    return undefined;
  }
}

/** Every review of a provider, as the provider's page has loaded them. */
@Component({
  selector: 'app-service-booking-vendor-service-reviews',
  template: `
    <look-lists />
    <app-app-header [titleText]="productName()" [toShowTitle]="true" [backButton]="true" />
    <ion-content class="counter">
      <!-- Nothing to tap: the keyboard needs a place from which to scroll. -->
      <main class="page single" tabindex="0">
        <section class="panel">
          @for (review of reviewList(); track $index) {
            <app-provider-review [review]="review" />
          }
        </section>
      </main>
    </ion-content>
  `,
  imports: [KIT, SHARED, ProviderReviewComponent],
})
export class ServiceBookingVendorServiceReviewsPage {
  private readonly state = navigationState<{ reviewList?: string; productName?: string }>();
  protected readonly reviewList = computed(() => handedOver<ProviderReview[]>(this.state()?.reviewList) ?? []);
  protected readonly productName = computed(() => handedOver<string>(this.state()?.productName) ?? '');
}
