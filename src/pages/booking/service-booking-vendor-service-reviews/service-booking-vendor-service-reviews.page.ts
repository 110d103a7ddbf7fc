/*
 * Displays reviews and a title that the previous page passes as JSON text in the navigation state.
 * Nothing is requested from the server. Missing or broken texts lead to fallback values instead of
 * an error.
 */
import { Component, computed } from '@angular/core';
import { IONIC } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import type { ProviderReview } from '../../../records/booking.ts';
import { navigationState } from '../../../utility/pages/navigation-state.ts';
import { ProviderReviewComponent } from '../provider-review.component.ts';

/**
 * Returns undefined for text that isn't valid JSON. The type is only asserted, not checked, so the
 * caller must know what was written. The text `null` gives null, which the callers replace with
 * `??` just like undefined.
 */
function parseJson<T>(text: string | undefined): T | undefined {
  try {
    return JSON.parse(text ?? '') as T;
  } catch {
    return undefined;
  }
}

/** Shows all reviews of a provider, which the provider's page has already loaded. */
@Component({
  selector: 'app-service-booking-vendor-service-reviews',
  template: `
    <look-lists />
    <app-app-header [titleText]="productName()" [toShowTitle]="true" [backButton]="true" />
    <ion-content class="counter">
      <!-- The reviews can't take the focus. So the main element takes it, and the keyboard can scroll the page. -->
      <main class="page single" tabindex="0">
        <section class="panel">
          @for (review of reviewList(); track $index) {
            <app-provider-review [review]="review" />
          }
        </section>
      </main>
    </ion-content>
  `,
  imports: [IONIC, SHARED, ProviderReviewComponent],
})
export class ServiceBookingVendorServiceReviewsPage {
  private readonly state = navigationState<{ reviewList?: string; productName?: string }>();
  protected readonly reviewList = computed(() => parseJson<ProviderReview[]>(this.state()?.reviewList) ?? []);
  protected readonly productName = computed(() => parseJson<string>(this.state()?.productName) ?? '');
}
