/*
 * Collects a rating, a title and a comment for the product named in the navigation state and sends
 * them as a review. Each new state empties the form, so entries for one product don't reach
 * another. After a successful answer the page thanks the customer, empties the form and publishes
 * an event.
 */
import { Component, effect, inject, signal, untracked } from '@angular/core';
import { form, maxLength, min, required, type SchemaPath } from '@angular/forms/signals';
import { IONIC } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import { EventsService } from '../../../services/events.service.ts';
import { AppApiService } from '../../../services/server/app-api.service.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { navigationState } from '../../../utility/pages/navigation-state.ts';
import { redirectIfMissing } from '../../../utility/pages/redirect-if-missing.ts';
import { allowOnlyWords } from '../only-words.ts';

/**
 * The rating of 0 fails the minimum of 1, so the customer has to choose one before submitting.
 */
const emptyReview = { rating: 0, title: '', comment: '' };
const maxTitleLetters = 40;
const maxCommentLetters = 200;

/**
 * The field is a part of the label key: 'title' leads to reviews.fields.title.required and
 * reviews.fields.title.invalid.
 */
function checkText(path: SchemaPath<string>, field: string, maxLetters: number): void {
  required(path, { message: `reviews.fields.${field}.required` });
  allowOnlyWords(path, `reviews.fields.${field}.invalid`);
  maxLength(path, maxLetters);
}

/** The form to rate and review a product. Afterwards the product's page loads its reviews again. */
@Component({
  selector: 'app-add-rating-review',
  templateUrl: './add-rating-review.page.html',
  imports: [IONIC, SHARED],
})
export class AddRatingReviewPage {
  private readonly appApiService = inject(AppApiService);
  private readonly common = inject(CommonUtility);
  private readonly events = inject(EventsService);

  protected readonly state = navigationState<{ productItemId?: number }>();
  protected readonly reviewForm = form(
    signal(emptyReview),
    (review) => {
      min(review.rating, 1, { message: 'reviews.fields.rating.required' });
      checkText(review.title, 'title', maxTitleLetters);
      checkText(review.comment, 'reviewtext', maxCommentLetters);
    },
    { submission: { action: () => this.submitReview() } },
  );

  constructor() {
    redirectIfMissing(() => this.state()?.productItemId, '/app');
    effect(() => {
      // Read only to make the effect run again when the state changes.
      this.state();
      // Untracked, so signals that the reset reads don't become triggers. Otherwise typing could
      // empty the form.
      untracked(() => this.reviewForm().reset(emptyReview));
    });
  }

  private async submitReview(): Promise<void> {
    // Renamed to the property names that the request uses.
    const { comment: ReviewText, rating: Rating, title: Title } = this.reviewForm().value();
    // The assertions rely on the constructor's redirect for a state without a product id.
    const productId = this.state()!.productItemId!;
    const AddProductReview = { Title, ReviewText, Rating, productId, CustomProperties: {} };
    const request = this.appApiService.postAddReview({ AddProductReview }, productId);
    const { r, Status } = await this.common.ask(request);
    // Leaves before the toast, the reset and the event, so the customer's entries stay in the
    // form.
    if (!r || !Status) throw undefined;
    const thanksText = this.common.readField(r)?.AddProductReview?.Result;
    // An empty text from the server also falls back to the label, which ?? wouldn't do.
    this.common.showSuccessToast(thanksText || this.common.getLanguageResoureString('Review.Successfully.Submitted'));
    this.reviewForm().reset(emptyReview);
    this.events.publishReviewtEventData(true);
  }
}
