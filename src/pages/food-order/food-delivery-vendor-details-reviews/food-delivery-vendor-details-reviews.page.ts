import { Component, computed, effect, inject, untracked } from '@angular/core';
import { IONIC } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import { StarRatingComponent } from '../../../components/widgets/star-rating/star-rating.component.ts';
import { VendorService } from '../../../services/server/vendor.service.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { PagedList } from '../../../utility/lists/paged-list.ts';
import { navigationState } from '../../../utility/pages/navigation-state.ts';
import { redirectIfMissing } from '../../../utility/pages/redirect-if-missing.ts';

const maxReviews = 5;

@Component({
  selector: 'app-food-delivery-vendor-details-reviews',
  templateUrl: './food-delivery-vendor-details-reviews.page.html',
  styleUrl: './food-delivery-vendor-details-reviews.page.css',
  imports: [IONIC, SHARED, StarRatingComponent],
})
export class FoodDeliveryVendorDetailsReviewsPage {
  private readonly common = inject(CommonUtility);
  private readonly vendorService = inject(VendorService);

  private readonly state = navigationState<{ vendorID?: string }>();
  private readonly vendorId = computed(() => Number(this.state()?.vendorID) || undefined);

  protected readonly reviews = new PagedList(
    () => this.common.ask(this.vendorService.getFoodDeliveryVendorDetailsReviews(this.vendorId()!), 'l'),
    { onFailure: (failure) => this.common.showRefusal(failure) },
  );
  protected readonly vendorReviews = computed(() => this.reviews.items().slice(0, maxReviews));

  constructor() {
    redirectIfMissing(this.vendorId, inject(AppVariables).CustomerAppOnAppInitFirstPagePath);
    effect(() => {
      if (this.vendorId()) untracked(() => void this.reviews.restart({ clear: true }));
    });
  }
}
