/*
 * Takes the reviews and the product's name from the navigation state, where both travel as JSON
 * text, and parses them for the template. Without a review list in that state, the customer is
 * redirected to '/app'.
 */
import { Component, computed } from '@angular/core';
import { IONIC } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import type { ProductReview } from '../../../records/shop.ts';
import { navigationState } from '../../../utility/pages/navigation-state.ts';
import { redirectIfMissing } from '../../../utility/pages/redirect-if-missing.ts';
import { GoodsReviewComponent } from '../goods-review.component.ts';

/** Shows all reviews of a product. The product's page has loaded them. */
@Component({
  selector: 'app-review-list',
  templateUrl: './review-list.page.html',
  imports: [GoodsReviewComponent, IONIC, SHARED],
})
export class ReviewListPage {
  private readonly state = navigationState<{ reviewList?: string; productName?: string }>();
  /**
   * Without a state, the text '[]' parses to an empty list, so reading this before the redirect
   * doesn't throw.
   */
  protected readonly reviewList = computed(() => JSON.parse(this.state()?.reviewList ?? '[]') as ProductReview[]);
  protected readonly productName = computed(() => JSON.parse(this.state()?.productName ?? '""') as string);

  constructor() {
    redirectIfMissing(() => this.state()?.reviewList, '/app');
  }
}
