/*
 * Shows one customer review with a picture for its rating, the author, the date, the score and the
 * text. A long text starts as a preview, and its button flips `show` on the review object itself,
 * so whether it is open is kept in the caller's record and not in this component.
 */
import { Component, computed, input } from '@angular/core';
import { LabelnamePipe } from '../../components/pipes/labelname.pipe.ts';
import { TruncatePipe } from '../../components/pipes/truncate.pipe.ts';
import { ScoreComponent } from '../../components/widgets/score/score.component.ts';
import type { ProductReview } from '../../records/shop.ts';

/**
 * The ratings for which a picture is shown. The test is exact, so 4.5 or 0 gives no picture
 * address and the template renders an empty `span` instead.
 */
const ratingsWithSmiley = [1, 2, 3, 4, 5];

@Component({
  selector: 'app-goods-review',
  template: `
    @let shownReview = review();
    @let text = shownReview.ReviewText ?? '';
    <article class="review">
      @if (smileyUrl(); as address) {
        <img [src]="address" width="44" height="44" alt="" />
      } @else {
        <span></span>
      }
      <h3>
        <bdi>{{ shownReview.CustomerName }}</bdi>
      </h3>
      <small>
        <bdi>{{ shownReview.WrittenOnStr }}</bdi>
      </small>
      <app-score [value]="shownReview.Rating" />
      <p dir="auto">
        @if (text.length > maxPreviewLetters) {
          {{ shownReview.show ? text : (text | truncate: maxPreviewLetters) }}
          <button class="link" [attr.aria-expanded]="!!shownReview.show" (click)="shownReview.show = !shownReview.show">
            {{ (shownReview.show ? 'app.productdetails.readless' : 'app.productdetails.showmore') | labelname }}
          </button>
        } @else {
          {{ text }}
        }
      </p>
    </article>
  `,
  imports: [LabelnamePipe, ScoreComponent, TruncatePipe],
})
export class GoodsReviewComponent {
  readonly review = input.required<ProductReview>();

  /**
   * A text of 30 characters is still shown whole and without a button; from 31 on it is truncated
   * until the customer opens it.
   */
  protected readonly maxPreviewLetters = 30;
  protected readonly smileyUrl = computed(() => {
    const { Rating } = this.review();
    return ratingsWithSmiley.includes(Rating) ? `assets/icons/rating-smiley/smiley-rating-${Rating}.png` : undefined;
  });
}
